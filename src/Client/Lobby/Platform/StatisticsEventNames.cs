/*
 * Holds the names of analytics events as compile-time strings, without any sending of its own.
 * Through nameof each value is the exact spelling of its constant, so renaming a constant also
 * renames the event that is reported. Case counts too: SdkLogin and SDKLoginFailed start
 * differently, and both go out just as they are written here.
 */
namespace Vexmoor.Client;

/// <summary>The analytics events that are sent through the <see cref="PlatformBridge"/>.</summary>
public static class StatisticsEventNames
{
    public const string ResExtrackFailed = nameof(ResExtrackFailed);
    public const string HallNetConnectFailed = nameof(HallNetConnectFailed);
    public const string HallNetConnectSuccess = nameof(HallNetConnectSuccess);
    public const string HallNetConnectBreak = nameof(HallNetConnectBreak);
    public const string BattleNetConnectFailed = nameof(BattleNetConnectFailed);
    public const string BattleNetConnectSuccess = nameof(BattleNetConnectSuccess);
    public const string SdkLogin = nameof(SdkLogin);
    public const string SdkLoginSuccess = nameof(SdkLoginSuccess);
    public const string SDKLoginFailed = nameof(SDKLoginFailed);
    public const string CDNFailed = nameof(CDNFailed);
    public const string HallNetStatus = nameof(HallNetStatus);
    public const string BattleNetStatus = nameof(BattleNetStatus);
    public const string FileWriteFailed = nameof(FileWriteFailed);
    public const string PingHall = nameof(PingHall);
    public const string PingBattle = nameof(PingBattle);
}
