/*
 * Checks the calls between the game and its host, together with the logs. TestHost counts calls
 * and throws until it is given an answer, which makes failures repeatable; other tests use the
 * desktop host and its practice store.
 */
namespace Vexmoor.Client.Tests;

public sealed class HostTests : ClientTest
{
    [Fact]
    public void AFailedCallFallsBackOrIsAskedAgain()
    {
        var host = new TestHost();
        AppUtil.Host = host;
        // The host still has no answer and throws: these two calls turn that into defaults, while
        // the login channels pass the exception on.
        Assert.Equal(("pld", 0), (AppUtil.GetBuildChannelId(), AppUtil.GetCdnUrls().Length));
        Assert.Throws<HostException>(() => AppUtil.GetLoginChannels());
        host.Answer = "a:1;;2|broken|b:x|c:";
        // The failure above was not remembered. Of the answer, the empty part between ";;" is
        // skipped, "broken" has no colon and is dropped, "x" is no number and becomes 0, and "c:"
        // has no channels, so it adds no key either.
        Assert.Equal([1, 2, 0], AppUtil.GetLoginChannels());
        Assert.Equal(["a", "b"], AppUtil.GetLoginTypeDict().Keys);
    }

    [Fact]
    public void OnlyExceptionsAreReportedAndAFailingReportStaysSilent()
    {
        var host = new TestHost();
        AppUtil.Host = host;
        Log.Error("plain");
        LogHandler.AddException(new InvalidOperationException("first"));
        // The plain error is logged without calling the host. The exception makes one call, which
        // throws, and that failure must not add a third error.
        Assert.Equal(1, host.Calls);
        Assert.Equal(["plain", "InvalidOperationException: first"], Errors);
    }

    [Fact]
    public void ThePlayersFileLetsTheDesktopPlayAPhone()
    {
        GameServices.Stop();
        File.WriteAllText(Path.Combine(Home, DesktopHost.FileName), "batteryLevel = 0.15\nnetwork = carrier\ngetNotchHeight = 88");
        // Without a host set, the next start has to make one, which then reads the file just
        // written.
        AppUtil.Host = null;
        Screen.Resize(1501, 750);
        GameServices.Start();
        Assert.Equal((0.15f, Reachability.Carrier, 88f), (Device.BatteryLevel, Device.Reachability, AppUtil.GetNotchHeight()));
    }

    [Fact]
    public void ThePracticeStoreAnswersEveryOrderOnce()
    {
        List<string> answers = [];
        AppUtil.Host.Message += (message, _) => answers.Add(message);
        AppUtil.Host.Call("doPay", "{}");
        AppUtil.Host.Call("doPay", "{}");
        PracticeStore.Instance.Confirm();
        Frames();
        // Two orders and one confirmation give two answers: one order is cancelled and the other
        // is paid.
        Assert.Equal(["onPayCancel", "onPaySuccess"], answers);
    }

    [Fact]
    public void TheScreenLogKeepsItsLatestLinesAndStaysClosed()
    {
        DebugLogger.Print(string.Join('\n', Enumerable.Range(1, 600)));
        Frames();
        UIScreenLog.Instance.OnClickPauseResume();
        DebugLogger.Print("paused");
        Frames();
        // Of 600 lines the last 499 remain, 102 to 600, and the line printed during the pause is
        // missing.
        Assert.Equal(string.Concat(Enumerable.Range(102, 499).Select(line => $"{line}\n")), UIScreenLog.Instance.Text.Value);
        UIScreenLog.Instance.OnClickClose();
        DebugLogger.Print("closed");
        Assert.False(UIScreenLog.HasInstance);
        // The flag is static and would otherwise carry over into later tests.
        UIScreenLog.Disabled = false;
    }

    private sealed class TestHost : IHost
    {
        public string? Answer;
        public int Calls;

        public event Action<string, string>? Message
        {
            add { }
            remove { }
        }

        public string Call(string method, params ReadOnlySpan<string> arguments)
        {
            Calls++;
            return Answer ?? throw new HostException(method);
        }
    }
}
