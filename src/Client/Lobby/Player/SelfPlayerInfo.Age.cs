namespace Vexmoor.Client;

public enum eFunctionSwitchType
{
    /// <summary>The age-rating badge is shown.</summary>
    Show12plus = 0,

    /// <summary>Players must give a birthday and be old enough.</summary>
    AgeLimit = 1,

    /// <summary>Players are asked for personal information.</summary>
    Info = 2,

    /// <summary>The matches of a day are limited by age.</summary>
    GameRoundLimit = 3,
}

// The channel's rules about age and personal information.
public sealed partial class SelfPlayerInfo
{
    private const string BadgeKey = "__Show12plus__";

    // A birthday is midnight in the player's zone, which is up to this many hours ahead of UTC.
    private const int LargestZoneOffset = 14;

    private long _utcBirthday;

    public uint DailyBattleCnt { get; set; }

    public bool TagInfoReported { get; set; }

    /// <summary>Null before the first login. The badge's state is kept for the next start.</summary>
    public ChannelFunctionData? FunctionSwitch
    {
        get;
        set
        {
            field = value;
            if (value != null)
            {
                Preferences.SetInt(BadgeKey, value.ForbiddenLogo ? 1 : 0);
                Preferences.Save();
            }
        }
    }

    /// <summary>0 while no birthday is given.</summary>
    public uint CurAge => _utcBirthday == 0 ? 0 : (uint)Math.Max(0, AgeOf(Birthday));

    /// <summary>One more than the lowest age that may play no match at all; 0 when there is none.</summary>
    public uint LeastAgeLimit => FunctionSwitch?.PlayLimits.Where(limit => limit.Count == 0).Min(limit => (uint?)limit.Age) + 1 ?? 0;

    private DateTime Birthday => DateTime.UnixEpoch.AddSeconds(_utcBirthday);

    public bool CheckFuncState(eFunctionSwitchType type) => type switch
    {
        eFunctionSwitchType.Show12plus => FunctionSwitch?.ForbiddenLogo ?? Preferences.GetInt(BadgeKey) == 1,
        eFunctionSwitchType.AgeLimit => FunctionSwitch is { AgeJudge: true },
        eFunctionSwitchType.Info => FunctionSwitch is { InformationInput: true },
        eFunctionSwitchType.GameRoundLimit => FunctionSwitch is { GameRestrict: true },
        _ => false,
    };

    public bool CheckAgeOk() => _utcBirthday != 0 && CheckAgeOk(Birthday);

    public bool CheckAgeOk(DateTime utcDate) => FunctionSwitch == null || AgeOf(utcDate) >= LeastAgeLimit;

    /// <summary>True when the player may start no further match today.</summary>
    public bool CheckGameRoundLimit(bool bShowTips)
    {
        if (FunctionSwitch is not { GameRestrict: true } switches || _utcBirthday == 0)
        {
            return false;
        }

        bool isReached = DailyBattleCnt >= switches.PlayLimits.Where(limit => limit.Age >= CurAge).MinBy(limit => limit.Age)?.Count;
        if (isReached && bShowTips)
        {
            UIPopupDialog.Open1(Localization.GetText("Common_Prompt"),
                Localization.GetText("UserInfo_14", DailyBattleCnt, PlayerInfo.ServerRefreshLocalTime), Localization.GetText("Common_Ok"));
        }

        return isReached;
    }

    public bool CheckShowUserInfo() => CheckFuncState(eFunctionSwitchType.Info) && !TagInfoReported;

    /// <param name="utcBirthday">Seconds since 1970. As 0 means "not given", that very second is sent as 1.</param>
    public void ReqReportBirthday(long utcBirthday)
    {
        _utcBirthday = utcBirthday == 0 ? 1 : utcBirthday;
        HallRequest.Send(new(CSMsgID.REQ_REPORT_PLAYER_BIRTH) { Req = { ReportPlayerBirth = new() { Birthday = _utcBirthday } } });
    }

    public void ReqReportUserInfo()
    {
        TagInfoReported = true;
        HallRequest.Send(new(CSMsgID.REQ_REPORT_INFO_INPUT) { Req = { ReportInfoInput = new() } });
    }

    // Only years and months are compared.
    private static int AgeOf(DateTime utcBirthday)
    {
        DateTime born = utcBirthday.AddHours(LargestZoneOffset);
        DateTime today = Util.GetSvrUtcDate();
        return today.Year - born.Year - (born.Month > today.Month ? 1 : 0);
    }
}
