/*
 * Checks what the client does when the lines to the hall, the chat and the battle break, from a
 * stopped server to a kick or a lost match. The constructor logs in, so each test starts from a
 * session. Tests disturb the line, let time pass with Driver and then read the connectors' states
 * or the dialogs on the screen.
 */
namespace Vexmoor.Client.Tests;

public sealed class LiveLineTests : LiveGameTest
{
    public LiveLineTests() => Game.LogIn();

    private static BattleConnector Battle => BattleConnector.Instance;

    [Fact]
    public void AfterFiveLoginsTheHallAsksAndThenHallAndChatComeBack()
    {
        // The chat must have been online once, or its being offline later would say nothing.
        Driver.WaitUntil(() => ChatConnector.Instance.State == ConnectionState.Online);
        Server.Stop();
        Driver.WaitFor("@NetExp_0");
        Driver.WaitFor("UIPopupDialog/*does not answer*");
        Assert.Equal((5, ConnectionState.Offline), (HallConnector.Instance.LoginRetryCnt, ChatConnector.Instance.State));

        Server.Start();
        CSTcpMsg? answer = null;
        // Sent while the dialog is open. The server is back, but the message waits until the
        // player agrees to another try, and is answered then.
        HallConnector.SendMsg(new CSTcpMsg(CSMsgID.REQ_APPLY_CHAT) { Req = { ApplyChat = new() } }, response => answer = response);
        Driver.Pass(5);
        Assert.Null(answer);
        Driver.Tap("UIPopupDialog/@NetExp_1");
        Driver.WaitUntil(() => ChatConnector.Instance.State == ConnectionState.Online);
        Assert.Equal(RESULT.SUCCESS, answer?.Rsp.ErrCode);
    }

    [Fact]
    public void LoginsThatFailedDuringAMatchAreNotHeldAgainstTheServerAfterIt()
    {
        // This match runs without the server, so only the hall's logins fail while it is stopped.
        LocalMatches.StartOffline(playerCount: 2);
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive);
        Server.Stop();
        Driver.Pass(20);
        Server.Start();

        BattleState.Instance.ProcessLeaveBattle();

        // Waits for either outcome, so a wrong dialog fails at the check below and not by running
        // out of time.
        Driver.WaitUntil(() => HallRequest.IsOnline || UIPopupDialog.IsVisable);
        Assert.False(Driver.IsShown("UIPopupDialog/*does not answer*"));
    }

    [Theory]
    [InlineData(REASON.INACTIVE, null, false)]
    [InlineData(REASON.RELOGIN, "UIPopupDialog/@Kick_OtherLogin", true)]
    [InlineData(REASON.SERVER_STOPING, "UIPopupTips/@Kick_ServerStopped", false)]
    public void OnlySomeKicksEndTheSessionAndTheyAreExplained(REASON reason, string? explanation, bool isLoggedOut)
    {
        Server.Change(Game.Id, player => player.Session!.Hall.Kick(reason));
        Driver.Pass(3);
        // Without an explanation no dialog at all may be open.
        Assert.Equal(explanation != null, Driver.IsShown(explanation ?? "UIPopupDialog"));
        Driver.Pass(9);
        Assert.Equal((isLoggedOut, !isLoggedOut), (LoginState.IsInstanceActive, HallConnector.Instance.State == ConnectionState.Online));
    }

    [Fact]
    public void AMatchOutlastsCutLinesAndACommandGivenWhileOfflineArrives()
    {
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive && BattleStuff.BattleContext!.CurPhase == RoundPhase.Prepare);
        // Noted now, because LoginParam is null once the match is lost.
        ulong id = Battle.LoginParam!.BattleId;
        var stream = (NetworkFrameSynchr)BattleStuff.FrameSynchr!;
        for (int cuts = 0; cuts < 7; cuts++)
        {
            // ToList makes a copy, so closing a line cannot disturb the enumeration.
            Server.Change(Game.Id, _ =>
                Server.Host!.Lines.Where(line => line.Kind == LineKind.Battle).ToList().ForEach(line => line.Close()));
            Driver.Pass(1);
        }

        CommandExecResult? result = null;
        Battle.Disconnect();
        FrameCommandHelper.Send(new CommandLockShop { PlayerControlID = BattleStuff.HostPlayer!.ID }, (_, answer) => result = answer);
        Driver.WaitUntil(() => result != null);
        Assert.Equal(CommandExecResult.Success, result);
        // The client may be one sequence behind the server, but never ahead of it.
        Assert.InRange(Server.Get<Matches>().Find(id)!.Sequences.Count - (int)stream.CompleteSeqCount, 0, 1);

        // A server that has lost the match refuses the login, which leads back to the hall.
        Server.Restart();
        Driver.WaitUntil(() => HallState.IsInstanceActive && HallConnector.Instance.State == ConnectionState.Online);
        Assert.Null(Battle.LoginParam);
    }
}
