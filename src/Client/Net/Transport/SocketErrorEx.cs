namespace Vexmoor.Client;

/// <summary>Why a connection was closed, beside the system's own socket error numbers.</summary>
public static class SocketErrorEx
{
    public const int ServerIdFailed = 10060;
    public const int MsgNoRsp = 100001;
    public const int HeartBeatTimeOut = 100002;
    public const int ReachabilityChange = 100003;
    public const int ConnectTimeOut = 100004;
    public const int ConnectionLost = 100005;

    /// <summary>The peer has closed the stream.</summary>
    public const int ReadStreamFail1 = 100006;

    /// <summary>The socket could not be checked.</summary>
    public const int ReadStreamFail2 = 100007;

    public const int UnpackMsgError = 100008;
}
