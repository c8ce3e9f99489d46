namespace Vexmoor.Client.Tests;

/// <summary>The real managers logged into a real server over a socket, without the game's states and screens.</summary>
public abstract class HallLineTest : ClientTest
{
    protected HallLineTest()
    {
        SafeFile.Write(Path.Combine(Home, Invitation.FileName), System.Text.Encoding.UTF8.GetBytes($"{Server.Host!.Invitation}"));
        Hall.InitSvrAddrInfo($"127.0.0.1:{Server.Host.Ports[(int)LineKind.Hall]}", bOriginal: true);
        PlatformBridge.Instance.UpdateAuthDict(new ScriptedPlayer(Server).LoginRequest.AuthSDKCode);
        LogInAgain();
    }

    protected static HallConnector Hall => HallConnector.Instance;

    protected static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    protected static BagDataMgr Bag => BagDataMgr.Instance;

    protected TestServer Server { get; } = new(new TestServerOptions { HasSockets = true });

    public override void Dispose()
    {
        base.Dispose();
        Server.Dispose();
    }

    protected static void LogInAgain()
    {
        Hall.Disconnect();
        Hall.Login(isLogin_Reconnect: true);
        FramesUntil(() => Hall.State != ConnectionState.Logining);
        Assert.Equal(ConnectionState.Online, Hall.State);
    }

    /// <summary>Lets game time pass, in which every request is answered in time.</summary>
    protected static void Settle(double seconds = 0.6)
    {
        const double Step = 0.2;
        for (double passed = 0; passed < seconds; passed += Step)
        {
            FramesUntil(() => !Hall.Network.IsAwaitingServer);
            Frames(1, Step);
        }

        // Notices that the server has sent arrive before this answer.
        HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_PROBE_NET_DELAY) { Req = { ProbeNetDelay = new() } }, _ => { }, canRepeat: true);
        FramesUntil(() => !Hall.Network.IsAwaitingServer && Hall.State == ConnectionState.Online);
    }

    /// <summary>Gives items behind the client's back, and logs in to learn of them.</summary>
    protected void Give(params (string Item, uint Count)[] goods)
    {
        Array.ForEach(goods, gift => Server.Give(Self.UserId, gift.Item, gift.Count));
        LogInAgain();
    }

    /// <summary>Moves the date on both sides.</summary>
    protected void MoveClock(TimeSpan span)
    {
        Server.MoveClock(span);
        Util.SetSvrUtcTime(Server.Calendar.Seconds);
    }

    /// <summary>The server handles nothing while this runs.</summary>
    protected void WhileServerStalls(Action action)
    {
        using var isStalled = new ManualResetEventSlim();
        using var mayGoOn = new ManualResetEventSlim();
        Task stall = Server.Host!.Loop.Post(() =>
        {
            isStalled.Set();
            mayGoOn.Wait();
        });
        try
        {
            isStalled.Wait();
            action();
        }
        finally
        {
            mayGoOn.Set();
            stall.Wait();
        }
    }
}
