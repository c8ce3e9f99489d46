/*
 * Drives the hall and battle connectors through refused, incomplete and missing answers, and
 * checks the state, the message to the player and the number of connections. LogInToHall plays a
 * whole hall login and returns the result that the caller was told. For a match, Join starts the
 * battle login, Admit answers it, and EnterMatch runs both and goes on until the battle is
 * running. AnswerAllBut keeps the conversation going up to the request that a test is about.
 */
using Google.Protobuf;
using static Vexmoor.Protocol.CSMsgID;

namespace Vexmoor.Client.Tests;

/// <summary>The connectors against servers that refuse or stay silent.</summary>
public sealed class RefusalTests : PeerTest
{
    /// <summary>
    /// The base constructor has already set up the host and the device when the launch runs.
    /// </summary>
    public RefusalTests() => Boot.Launch();

    private static BattleConnector Battle => BattleConnector.Instance;

    private static HallConnector Hall => HallConnector.Instance;

    /// <summary>
    /// In the first case the server says SUCCESS but sends nothing beyond an id. Such a login is
    /// treated as incomplete, and the caller is told FAIL.
    /// </summary>
    [Theory]
    [InlineData(RESULT.SUCCESS, RESULT.FAIL)]
    [InlineData(RESULT.VERSION_NOT_ALLOW, RESULT.VERSION_NOT_ALLOW)]
    public void AHallLoginThatIsRefusedOrIncompleteFailsWithATip(RESULT answered, RESULT told)
    {
        Assert.Equal(told, LogInToHall(answered));
        Assert.Equal((ConnectionState.Offline, NetworkState.Disconnected), (Hall.State, Hall.Network.State));
        Assert.StartsWith(Localization.GetText("Login_32")!, UIPopupTips.Instance.Msg.Value);
    }

    [Fact]
    public void AGameOfAnotherBuildIsToldWhatToDoAndNamesBoth()
    {
        // The server's text carries its build after the hyphen: from 1.0-0badcafe the dialog shows
        // 0badcafe.
        Assert.Equal(RESULT.APKVERSION_NOT_MATCH, LogInToHall(RESULT.APKVERSION_NOT_MATCH, "1.0-0badcafe"));
        Assert.Equal(Localization.GetText("Login_OtherBuildHere"), Question);
        Assert.Equal(
            Localization.GetText("Login_Builds", MatchBuild.MarkOf(ResManager.TellBuild()), "0badcafe"),
            UIPopupDialog.Instance.Msg2.Value);
    }

    [Fact]
    public void TheReasonForARefusedReconnectionOutlastsTheLogout()
    {
        // The player must be online first, so that the refusal forces a logout. The tip has to be
        // still there once the login state is active.
        Logins.LogIn();
        Boot.Instance.Fsm.EnterState(OnlineState.Name);
        LogInToHall(RESULT.VERSION_NOT_ALLOW);

        Assert.True(LoginState.IsInstanceActive);
        Assert.StartsWith(Localization.GetText("Login_32")!, UIPopupTips.Instance.Msg.Value);
    }

    [Fact]
    public void AClosingHallIsTriedAgainAfterTwoSeconds()
    {
        LogInToHall(RESULT.SERVER_CLOSING);
        // 1.9 seconds are just short of the delay and 2.1 just past it, which pins the retry to
        // about two seconds.
        Pass(1.9);
        Assert.Equal(ConnectionState.Offline, Hall.State);
        Pass(0.2);
        Expect(REQ_APPLY_HALL_SERVER);
    }

    [Theory]
    [InlineData("short", PVPMODE.VEXMOOR)]
    [InlineData(ScriptedPeer.SecondKey, (PVPMODE)99)]
    public void AMatchWithABadKeyOrAnUnknownModeIsNotEntered(string key, PVPMODE mode)
    {
        Join();
        Admit(key: key, mode: mode);
        FramesUntil(() => Battle.LoginParam == null);

        Assert.True(HallState.IsInstanceActive && UIPopupTips.IsVisable);
        // An unknown mode is logged as one error, whereas a bad key only gives the player a tip.
        Assert.Equal(mode == PVPMODE.VEXMOOR ? 0 : 1, Errors.Length);
    }

    [Fact]
    public void AfterFiveRefusedSequenceRequestsThePlayerIsAsked()
    {
        Join();
        for (int refusals = 0; refusals < 5; refusals++)
        {
            Assert.Null(Question);
            // The server claims to be at sequence 9 while the client has none, which makes the
            // client ask for the missing ones. Refusing that request ends the attempt, and the
            // next round of the loop meets a new login.
            Admit(curSeq: 9);
            Peer.Answer(AnswerAllBut(REQ_PVP_SEQS), answer => answer.ErrCode = RESULT.FAIL);
        }

        FramesUntil(() => Question != null);
        // Ten seconds pass without a further attempt: the sixth connection may come only after the
        // player has agreed.
        Frames(20, 0.5);
        Assert.Equal((Localization.GetText("PvpLoginFailRetry"), ConnectionState.Offline), (Question, Battle.State));
        UIPopupDialog.Close(ButtonType.Button1);
        Expect(REQ_PVP_LOGIN);
        Assert.Equal(6, Peer.Connections);
    }

    [Fact]
    public void AReportThatMeetsAnUnansweredOneOfItsKindIsSentLater()
    {
        EnterMatch();
        bool isAnswered = false;
        BattleConnector.SendMsg(new CSTcpMsg(REQ_ROUND_REPORT));
        BattleConnector.SendMsgUntilSuccess(new CSTcpMsg(REQ_ROUND_REPORT), _ => isAnswered = true);
        // The first report is read here and left without an answer, so it is still open while the
        // second one waits.
        AnswerAllBut(REQ_ROUND_REPORT);
        Frames(14, 0.5);
        Peer.Answer(AnswerAllBut(REQ_ROUND_REPORT));
        FramesUntil(() => isAnswered);

        // One connection shows that the open report did not make the client reconnect.
        Assert.Equal(1, Peer.Connections);
    }

    [Fact]
    public void ARefusedEndLeadsToTheLogoutAndTheLineIsReported()
    {
        EnterMatch();
        // Sequence 0 carries the end of the game time and sequence 1 is empty. Numbers start at 0,
        // so both being complete gives a count of 2, after which the client sends REQ_PVP_END.
        Peer.Send(Sequence(0, new SeqData { Type = SEQTYPE.SEQTYPE_GAMETIME_MAX }));
        Peer.Send(Sequence(1));
        FramesUntil(() => BattleStuff.FrameSynchr is NetworkFrameSynchr { CompleteSeqCount: 2 });
        Frames(10, 0.1);
        Peer.Answer(AnswerAllBut(REQ_PVP_END), answer => answer.ErrCode = RESULT.FAIL);
        FramesUntil(() => Question == Localization.GetText("Battle_Error_Sync"));
        UIPopupDialog.Close(ButtonType.Button1);

        Assert.True(LoginState.IsInstanceActive);
        Assert.Matches($@"^Average \S+ Max \S+ Min \S+ IpPort {Peer.Address}$", Assert.Single(Events("BattleNetStatus")));
    }

    private static CSTcpMsg Sequence(uint number, params SeqData[] operations) => new(NTF_PVP_SEQ)
    {
        Ntf =
        {
            PvpSeq = new()
            {
                Seq = number,
                PvpSeq = new() { Ts = number * 1000, PlayerSeq = { new PlayerSeq { SeqData = { operations } } } },
            },
        },
    };

    /// <summary>
    /// The returned code is the one handed to the login callback, which can differ from the result
    /// that the server sent. The address must be set before Login, and GrantServerId must run
    /// before REQ_LOGIN is read, because it changes the key.
    /// </summary>
    private RESULT LogInToHall(RESULT result, string text = "")
    {
        CSTcpMsg? told = null;
        Hall.InitSvrAddrInfo(Peer.Address, bOriginal: true);
        Hall.Login(isLogin_Reconnect: false, answer => told = answer);
        GrantServerId();
        Peer.Answer(Expect(REQ_LOGIN), answer => (answer.ErrCode, answer.ErrMsg, answer.Login) = (result, text, new() { Id = "V1" }));
        FramesUntil(() => told != null);
        return told!.Rsp.ErrCode;
    }

    private void Join()
    {
        Logins.LogIn();
        Boot.Instance.Fsm.EnterState(OnlineState.Name);
        // LoginParam has to be set before Login; its BattleId of 7 is the PvpId that Admit answers
        // with.
        Battle.LoginParam = new BattleLoginParam { BattleId = 7, SvrAddr = Peer.Address };
        Battle.Login();
    }

    private void Admit(uint curSeq = 0, string key = ScriptedPeer.SecondKey, PVPMODE mode = PVPMODE.VEXMOOR)
    {
        // Requests that come before the login are dropped unanswered. The player's id is taken
        // from the login itself, so that the client finds itself among the players.
        CSTcpMsg login = AnswerAllBut(REQ_PVP_LOGIN, answers: false);
        Peer.Answer(login, answer => answer.PvpLogin = new()
        {
            PvpId = 7,
            Mode = mode,
            CurSeq = curSeq,
            SeqUpdate = 100,
            TcpKey = ByteString.CopyFromUtf8(key),
            Players =
            {
                new PvpPlayerData { Id = login.Req.PvpLogin.Id, Index = 1, Camp = 1 },
                new PvpPlayerData { Id = "AI_1", Index = 2, Camp = 2, IsRobot = true },
            },
        });
        // Set after the answer, which is what brings the client its key. The peer takes the proper
        // key even when the test has sent a bad one.
        Peer.Key = ScriptedPeer.SecondKey;
    }

    private void EnterMatch()
    {
        Join();
        Admit();
        Peer.Answer(AnswerAllBut(REQ_PVP_CLIENT_READY));
        // Waiting for open requests to be settled keeps them from mixing with those of the test.
        FramesUntil(() => BattleRunState.IsInstanceActive && !Battle.Network.IsAwaitingServer);
    }

    /// <summary>Agrees to whatever comes before a request of that id, or lets it go by.</summary>
    private CSTcpMsg AnswerAllBut(CSMsgID id, bool answers = true)
    {
        CSTcpMsg? request = null;
        // Reads at most one request per check. No request yet compares as unequal to the id, so
        // the wait goes on.
        FramesUntil(() =>
        {
            request = Peer.Read();
            if (answers && request != null && request.Head.MsgId != id)
            {
                Peer.Answer(request);
            }

            return request?.Head.MsgId == id;
        });
        return request!;
    }
}
