/*
 * Tests how players invite, join, ready up, search and part as a team, with the real client on one
 * side and scripted players such as Bob and Carl sending raw requests on the other. The
 * constructor puts Bob and the player online, and InvitationArrives or JoinBobsRoom then brings
 * the two together. AssertAgreement closes many of the steps by comparing the server's team with
 * the client's copy. Time matters throughout: Driver.Pass and the wait limits let invitations
 * lapse, delayed answers arrive and lost connections return.
 */
namespace Vexmoor.Client.Tests;

public class TeamingTests : LiveGameTest
{
    private readonly ScriptedPlayer _bob;

    /// <summary>
    /// xUnit builds a new instance for each test case, so every case starts with Bob joined and the
    /// player logged in, both at level 4. Tests that need Carl add him themselves.
    /// </summary>
    public TeamingTests()
    {
        _bob = Server.Join("Bob", level: 4);
        Game.LogIn(level: 4);
    }

    /// <summary>
    /// As a type argument, in Server.Get&lt;Teams&gt;(), the same word means the server's class;
    /// everywhere else in this class it is the client's manager.
    /// </summary>
    private static TeamManager Teams => TeamManager.Instance;

    [Fact]
    public void InvitationsObeyTheSettingTheBlacklistAndARefusal()
    {
        AllowInvitationsOf("Account_Nobody");
        Assert.False(InvitationArrives());
        AllowInvitationsOf("Account_Friends");
        // Following Bob is not enough for the friends setting. His invitation comes through only
        // after he follows back, which makes the friendship mutual.
        FriendsDataMgr.Instance.OnReqFollowPlayerById(_bob.Id);
        Driver.Pass(0.5);
        Assert.False(InvitationArrives());
        _bob.Do(new CSReqFollowPlayer { Id = Game.Id });
        Assert.True(InvitationArrives());

        // Back closes the window without answering, so the invitation stays behind BtnInvited and
        // can still be dismissed from there.
        Driver.Back();
        Driver.Tap("BtnInvited");
        Driver.Tap("UIPopupTeamInvites/BtnOverlook");
        FriendsDataMgr.Instance.AddToLocalBlacklist(_bob.Id);
        Assert.False(InvitationArrives());
        FriendsDataMgr.Instance.RemoveFromLocalBlackList(_bob.Id);

        Assert.True(InvitationArrives());
        // An invitation left unanswered goes away by itself within 40 seconds, and its lapse does
        // not keep Bob from inviting again.
        Driver.WaitUntil(() => !UIPopupTeamInvites.HasInstance, seconds: 40);
        Assert.True(InvitationArrives());
        // It comes unasked, so an Enter that was meant for something else joins nobody.
        Driver.PressKey(Key.Enter);
        Driver.Tap("UIPopupTeamInvites/BtnRejected");
        Assert.Equal(Game.Id, _bob.Take<CSNtfRejectJoinTeam>().Single().Id);
        // Another invitation comes beside the one from which the player wants quiet.
        ScriptedPlayer carl = Server.Join("Carl", level: 4);
        carl.Do(new CSReqFollowPlayer { Id = Game.Id });
        FriendsDataMgr.Instance.OnReqFollowPlayerById(carl.Id);
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/@Invite_Quiet");
        // The tick for quiet was set while Bob's invitation was in view. Carl's second invitation
        // still arrives after his first was rejected, which shows that the tick did not carry over
        // to him.
        foreach (string answer in new[] { "BtnRejected", "BtnOverlook" })
        {
            carl.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
            Driver.Tap("UIPopupTeamInvites/Carl");
            Driver.Tap($"UIPopupTeamInvites/{answer}");
        }

        // The tick has to be set again now that Bob's invitation is back in view. Only together
        // with the rejection does it silence him.
        Driver.Tap("UIPopupTeamInvites/@Invite_Quiet");
        Driver.Tap("UIPopupTeamInvites/BtnRejected");
        Assert.False(InvitationArrives());
    }

    [Fact]
    public void AnInviterHasANameThoughManyProfilesWaitBeforeTheirs()
    {
        // Sixty friends ahead of Bob in the follow list give the client many profiles to fetch
        // before his. The name must still be there about a second after the popup opens.
        string[] friends = [.. Enumerable.Range(0, 60).Select(index => Server.Join($"Friend{index}").Id)];
        Game.Change(player => player.Get<Relations>().Follows.AddRange([.. friends, _bob.Id]));
        _bob.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
        Driver.WaitFor<UIPopupTeamInvites>();
        Driver.Pass(1);
        Assert.Equal("Bob", Driver.Read("UIPopupTeamInvites/TextPlayerName"));
    }

    [Fact]
    public void AnInvitationWaitsForTheTownAndReachesWhoeverIsAloneInTheirTeam()
    {
        HallFirstGuideCheckState.Enter();
        // Away from the town the popup stays closed and only a tip names the inviter. The
        // invitation is kept and opens once the player is back.
        Assert.False(InvitationArrives());
        Driver.WaitFor("UIPopupTips/Bob invites you*");
        Driver.Tap("UIFirstGuideCheckView/Button_Leave");
        Driver.WaitFor<UIPopupTeamInvites>(seconds: 20);
        Driver.Tap("UIPopupTeamInvites/BtnRejected");
        UIPopupTips.Hide();

        GuideManager.EnterGuideBattle();
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 60);
        Assert.False(InvitationArrives());
        Driver.WaitFor("UIPopupTips/Bob invites you*");
        UIPopupTips.Hide();
        // A repeated invitation during the same battle raises neither the popup nor a second tip.
        Assert.False(InvitationArrives() || UIPopupTips.HasInstance);
        // Forty seconds are enough for an invitation to lapse in the town, as the wait for an
        // empty InviteDatas below relies on. The popup that opens after the guide therefore shows
        // that the time spent in battle did not use it up.
        Driver.Pass(40);
        GuideManager.LeaveGuide();
        Driver.WaitFor<UIPopupTeamInvites>(seconds: 20);
        Driver.Tap("UIPopupTeamInvites/BtnRejected");

        Driver.Tap("CityStoreButton/ButtonClick");
        Assert.False(InvitationArrives());
        Driver.WaitFor("UIPopupTips/Bob invites you*");
        Driver.Pass(40);
        Driver.Back();
        Driver.WaitFor<UIPopupTeamInvites>();
        // Once the player has seen the invitation and closed it, another visit to the store does
        // not bring the popup back. Only BtnInvited remains until the invitation lapses.
        Driver.Back();
        Driver.Tap("CityStoreButton/ButtonClick");
        Driver.Back();
        Driver.WaitFor("BtnInvited");
        Assert.False(UIPopupTeamInvites.HasInstance);
        Driver.WaitUntil(() => Teams.InviteDatas.Count == 0, seconds: 40);

        // Inviting Bob creates a team with the player as its only member. Such a team does not
        // hold back his counter-invitation, but accepting it first asks whether to leave the own
        // team.
        Teams.CurrentMode = PVPMODE.VEXMOOR;
        Teams.ReqInvite(_bob.Id);
        Driver.WaitUntil(Teams.IsInTeam);
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.Tap("UIPopupDialog/First");
        AssertAgreement(_bob.Id, Game.Id);
        // With Bob in the team the player is no longer alone, so Carl's invitation lights
        // BtnInvited and opens no popup.
        Server.Join("Carl", level: 4).Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
        Driver.WaitFor("BtnInvited");
        Assert.False(UIPopupTeamInvites.HasInstance);
    }

    [Fact]
    public void APressMeantForOneInvitationAnswersNoOther()
    {
        ScriptedPlayer carl = Server.Join("Carl", level: 4);
        Assert.True(InvitationArrives());
        carl.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
        Driver.WaitFor("UIPopupTeamInvites/Carl");
        // The short settle time makes the second press land right after the first, when Carl's
        // invitation has just moved into the place of Bob's.
        Driver.SettleSeconds = 0.2;
        Driver.Tap("UIPopupTeamInvites/BtnRejected");
        // This press hits the button for Carl's invitation before the player could have read it,
        // so it must be ignored and leave Carl's as the only one.
        Driver.TapAnyway("UIPopupTeamInvites/BtnRejected");
        Assert.Equal([carl.Id], Teams.InviteDatas.Select(invite => invite.InviteUserId));

        // The same friend's next invitation may lead elsewhere.
        Driver.Pass(1);
        carl.Do(new CSReqSetTeamMode { Mode = PVPMODE.CUSTOM });
        carl.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.CUSTOM });
        // The wait ends as soon as the text changes, so the press below falls right after the
        // change and must not join the room.
        Driver.WaitUntil(() => Driver.Read("UIPopupTeamInvites/TextModeTips") == "Room match");
        Driver.TapAnyway("UIPopupTeamInvites/BtnAccept");
        Assert.False(Teams.IsInTeam());

        // Bob's new invitation queues behind Carl's, which stays in view. The half second that
        // passes also makes a press count again, so accepting joins Carl.
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        AssertAgreement(carl.Id, Game.Id);
    }

    [Theory]
    [InlineData(PVPMODE.VEXMOOR, "UIHallMain/PlayButton", 0)]
    [InlineData(PVPMODE.CUSTOM, "UICreateRoom/BtnStartChess", 0)]
    [InlineData(PVPMODE.CUSTOM, "UICreateRoom/BtnStartChess", 2)]
    public void WhoPressesReadyMoreThanOnceIsReady(PVPMODE mode, string button, double delay)
    {
        _bob.Do(new CSReqTeamGame { Mode = mode });
        _bob.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = mode });
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        // Accepting an invitation makes the member ready without a press, so the first tap on the
        // button withdraws readiness.
        Driver.WaitUntil(() => Teams.TeamInfo.IsReady(Game.Id));
        Driver.Pass(1);
        Driver.Tap(button);
        Assert.False(Teams.TeamInfo.IsReady(Game.Id));
        Driver.Pass(1);
        Driver.SettleSeconds = 0.2;
        // Holds back the server's answers from here on. With 2 seconds the tap that makes the
        // player ready is confirmed only well after it was pressed.
        Game.Delay(delay);
        Driver.Tap(button);
        Driver.WaitUntil(() => Teams.TeamInfo.IsReady(Game.Id));
        // Three taps are an odd number: if each one toggled, the player would go from ready to not
        // ready, ready and not ready again. Ending up ready shows that the hurried taps were
        // ignored.
        Driver.Tap(button);
        Driver.Tap(button);
        Driver.Tap(button);
        Assert.True(Teams.TeamInfo.IsReady(Game.Id));
    }

    [Fact]
    public void OfTwoWhoInviteEachOtherNobodyIsAskedToLeaveTheOther()
    {
        Teams.CurrentMode = PVPMODE.VEXMOOR;
        Teams.ReqInvite(_bob.Id);
        Driver.WaitUntil(Teams.IsInTeam);
        Assert.True(InvitationArrives());
        // Bob takes the player's invitation while his own still lies open. Once both are in one
        // team his is withdrawn, with no popup and no BtnInvited left to lead out of it.
        _bob.Do(new CSReqJoinTeam { TeamId = Teams.TeamInfo.TeamId });
        AssertAgreement(Game.Id, _bob.Id);
        Assert.False(UIPopupTeamInvites.HasInstance || Driver.IsShown("BtnInvited"));
    }

    [Fact]
    public void WhoJoinsATeamOverTheQuestionForTheTutorialStaysWithIt()
    {
        UISettings.OpenUI(null);
        Driver.Tap("UISettings/tabBtns/@Setting_Account");
        Driver.Tap("UISettings/AccountPage/Guide");
        // The invitation opens over the question whether to enter the tutorial, and that question
        // is still there after the join. Confirming it now yields only a tip, because entering
        // would take the player away from the new team.
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.Tap("UIPopupDialog/@Setting_EnterGuide");
        Driver.WaitFor("UIPopupTips/@Team_18");
        Assert.True(HallState.IsInstanceActive);
        AssertAgreement(_bob.Id, Game.Id);
    }

    [Theory]
    [InlineData("leaves")]
    [InlineData("drops")]
    [InlineData("logs in anew")]
    public void WhenTheCaptainGoesTheMemberLeadsAndCanPlay(string how)
    {
        JoinBobsRoom();
        // The three ways differ in what the server sees: a request to leave, a closed connection,
        // or a second login of the same account.
        Action go = how switch
        {
            "leaves" => () => _bob.Do(CSMsgID.REQ_LEAVE_TEAM),
            "drops" => _bob.LogOut,
            _ => () => _bob.LogIn(),
        };
        go();
        // BtnAddAi serves as the sign that the player now leads the room. The long limit is for a
        // captain who drops, since his seat is first kept and marked as away.
        Driver.WaitFor("UICreateRoom/BtnAddAi", seconds: 70);
        AssertAgreement(Game.Id);
        Driver.Tap("UICreateRoom/BtnAddAi");
        AssertAgreement(Game.Id, "AI_1");
        Driver.Tap("UICreateRoom/BtnStartChess");
        Driver.WaitFor<UIHallMatching>();
    }

    [Theory]
    [InlineData("kicked")]
    [InlineData("server restarts")]
    [InlineData("game restarts")]
    [InlineData("leaves")]
    public void WhoIsOutOfTheRoomStandsInTheHallWithTheModeOfBefore(string how)
    {
        // Set before joining because the room imposes PVPMODE.CUSTOM. Whatever ends the
        // membership, the client has to return to this earlier choice.
        Teams.CurrentMode = PVPMODE.VEXMOOR_RANK;
        JoinBobsRoom();
        if (how == "kicked")
        {
            _bob.Do(new CSReqKickOffTeamPlayer { Id = Game.Id });
        }
        else if (how == "leaves")
        {
            Driver.Back();
            Driver.Tap("UIPopupDialog/First");
        }
        else if (how == "game restarts")
        {
            Game.Restart();
            Game.ClosePopups();
        }
        else
        {
            // Logging in again keeps a seat, as ALostConnectionKeepsTheSeatAndWhoWasReady shows.
            // Here the restart of the server is what ends the team, and the new login has to
            // notice it.
            Server.Restart();
            Game.LogInAgain();
        }

        Driver.WaitFor<UIHallMain>();
        Assert.Equal((false, PVPMODE.VEXMOOR_RANK), (Teams.IsInTeam(), Teams.CurrentMode));
        Driver.Tap("PlayButton");
        Driver.WaitUntil(Teams.IsMatching);
    }

    [Theory]
    [InlineData(true, RESULT.SUCCESS)]
    [InlineData(false, RESULT.TEAM_NOT_READY)]
    public void ALostConnectionKeepsTheSeatAndWhoWasReady(bool isReady, RESULT start)
    {
        JoinBobsRoom();
        if (!isReady)
        {
            Driver.Tap("BtnStartChess/@Hall_ReadyCancel");
        }

        Game.LogInAgain();
        // Twenty seconds give a late removal of the player time to show. Bob must have received no
        // notice of anyone leaving, and his start then succeeds or fails on readiness alone.
        Driver.Pass(20);
        Assert.True(Driver.IsShown(isReady ? "BtnStartChess/@Hall_ReadyCancel" : "BtnStartChess/@Hall_Ready"));
        AssertAgreement(_bob.Id, Game.Id);
        Assert.Empty(_bob.Take<CSNtfPlayerLeaveTeam>());
        Assert.Equal(start, _bob.Try(new CSReqPvp { Mode = PVPMODE.CUSTOM }));
    }

    [Fact]
    public void APressWhileTheLineIsDownChangesNothingInTheTeam()
    {
        ScriptedPlayer carl = Server.Join("Carl", level: 4);
        uint otherTeam = carl.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.VEXMOOR }).TeamId;
        Teams.CurrentMode = PVPMODE.VEXMOOR;
        Teams.ReqInvite(_bob.Id);
        Driver.WaitUntil(Teams.IsInTeam);
        _bob.Do(new CSReqJoinTeam { TeamId = Teams.TeamInfo.TeamId });
        // Bob is made ready beforehand, so that nothing but the broken line stands between the
        // captain's press and a search.
        SetReady(_bob);
        AssertAgreement(Game.Id, _bob.Id);

        HallConnector.Instance.Disconnect(SocketErrorEx.HeartBeatTimeOut);
        Game.CatchUp();
        foreach ((string name, Action press) in new (string, Action)[]
        {
            ("play", UIHallMain.Instance.CityStartChessBtn.OnButtonClick),
            ("room", UIHallMain.Instance.CityStartChessBtn.ShowCreateRoom),
            ("ready", () => Teams.ReqTeamReady(false)),
            ("invite", () => Teams.OnClickInvite(carl.Id)),
            ("join", () => Teams.ReqJoinTeam(otherTeam, bShowLoading: false)),
            ("kick", () => Teams.ReqKickOffPlayer(_bob.Id, isAi: false, slot: 0)),
            ("doll", Teams.ReqAddRoomAI),
            ("leave", () => Teams.ReqLeaveTeam()),
        })
        {
            // Removes the tip of the previous press, which could otherwise pass for the answer to
            // this one. The name is part of the compared pair so that a failure tells which press
            // it was.
            UIPopupTips.Hide();
            press();
            Assert.Equal((name, "No connection"), (name, UIPopupTips.HasInstance ? UIPopupTips.Instance.Msg.Value : ""));
        }

        Game.WaitUntilOnline();
        Driver.Pass(1);
        AssertAgreement(Game.Id, _bob.Id);
        // The invitation that never left the client must not start the waiting time for Carl.
        Assert.Equal(0, Teams.GetRemainInviteTime(carl.Id));
        Driver.Tap("PlayButton");
        Driver.WaitUntil(Teams.IsMatching);
        // Checked on the server for Bob, not for the player, because a search begun by the player
        // alone would satisfy the client's own flag.
        Assert.True(Server.Get<Matchmaker>().IsSearching(_bob.Id));
    }

    [Fact]
    public void ALineThatBreaksAgainBeforeTheWayBackStartsNoMatchWithoutTheTeam()
    {
        Teams.CurrentMode = PVPMODE.VEXMOOR;
        Teams.ReqInvite(_bob.Id);
        Driver.WaitUntil(Teams.IsInTeam);
        _bob.Do(new CSReqJoinTeam { TeamId = Teams.TeamInfo.TeamId });
        SetReady(_bob);

        HallConnector hall = HallConnector.Instance;
        hall.ConnectionStateChangeCallback += BreakAgain;
        hall.Disconnect(SocketErrorEx.HeartBeatTimeOut);
        // The moment under test: the client has dropped its team and has not yet got it back,
        // while the line is down again. A press on play now could start a search for the player
        // alone.
        Driver.WaitUntil(() => !Teams.IsInTeam() && hall.State == ConnectionState.Offline);
        UIHallMain.Instance.CityStartChessBtn.OnButtonClick();
        Assert.Equal("No connection", UIPopupTips.Instance.Msg.Value);

        Game.WaitUntilOnline();
        Driver.WaitUntil(Teams.IsInTeam);
        AssertAgreement(Game.Id, _bob.Id);
        Assert.False(Teams.IsMatching());

        // Cuts the line once more the instant it is back. It unsubscribes before disconnecting, so
        // that it acts on a single return and the next reconnection can succeed.
        void BreakAgain(ConnectionState old, ConnectionState state)
        {
            if (state == ConnectionState.Online)
            {
                hall.ConnectionStateChangeCallback -= BreakAgain;
                hall.Disconnect(SocketErrorEx.HeartBeatTimeOut);
            }
        }
    }

    [Fact]
    public void ASeatShowsWhatItsPlayerSaidLastAndWhoIsAway()
    {
        JoinBobsRoom();
        _bob.Do(new CSReqTeamMsg { Msg = "Wait" });
        _bob.Do(new CSReqTeamMsg { Msg = "Go" });
        Driver.WaitFor("Seat1/Go");
        Assert.False(Driver.IsShown("Seat1/Wait"));

        // Bob counts as ready because he is the captain, but only while he is connected. His
        // logout therefore turns 2/2 into 1/2 although he keeps his seat.
        Assert.Equal("2/2 ready", Driver.Read("TxtStartCount"));
        _bob.LogOut();
        Driver.WaitFor("Seat1/@Friend_State_Away", seconds: 5);
        Assert.Equal("1/2 ready", Driver.Read("TxtStartCount"));
    }

    [Theory]
    [InlineData(false, "Bob stopped the search")]
    [InlineData(true, "Bob lost the connection, and the search has ended")]
    public void AMemberReadsWhatEndedTheSearchOfTheTeam(bool isLost, string line)
    {
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        // The first search is cancelled in both cases, which also shows that the team can search
        // again afterwards. Only the second one ends by the lost connection when isLost is set.
        foreach (int time in new[] { 1, 2 })
        {
            _bob.Do(new CSReqPvp());
            Driver.WaitUntil(Teams.IsMatching);
            if (isLost && time == 2)
            {
                _bob.LogOut();
            }
            else
            {
                _bob.Do(CSMsgID.REQ_PVP_MATCH_CANCEL);
            }

            Driver.WaitUntil(() => !Teams.IsMatching());
            // Even a lost captain keeps his place at the head of the team, but he no longer counts
            // as ready.
            AssertAgreement(_bob.Id, Game.Id);
        }

        Driver.WaitFor($"UIPopupTips/{line}");
    }

    [Fact]
    public void TheTeamsChatNamesWhoeverComesAndEndsWithTheTeam()
    {
        ScriptedPlayer carl = Server.Join("Carl", level: 4);
        JoinBobsRoom();
        carl.Do(new CSReqJoinTeam { TeamId = Teams.TeamInfo.TeamId });
        Driver.WaitFor("UIPopupTips/Carl has joined the team");
        carl.Do(new CSReqTeamMsg { Msg = "Hello" });
        Driver.Pass(0.5);
        Game.LogInAgain();
        // The exact list shows that the new login neither loses the team's lines nor adds them a
        // second time.
        Assert.Equal(["Carl has joined the team", "Hello"],
            ChatMgr.Instance.GetChatMsgDatas(EChatType.TEAM_CHAT)!.Select(line => line.Msg));

        _bob.Do(new CSReqKickOffTeamPlayer { Id = Game.Id });
        Driver.WaitFor("UIPopupTips/@Chat_SelfKickTeam");
        Assert.True(InvitationArrives(PVPMODE.CUSTOM));
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.WaitFor<UICreateRoom>();
        // The player is back in Bob's room, yet the lines from before the kick are gone: the chat
        // ends with the membership.
        Assert.Empty(ChatMgr.Instance.GetChatMsgDatas(EChatType.TEAM_CHAT)!);
    }

    [Fact]
    public void ASwitchOfTheLanguageReachesEveryTextOfTheTownAtOnce()
    {
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified);
        Driver.Pass(0.5);
        // Read before any window is reopened. Opening and closing the friends window then makes
        // the town draw itself anew, so a text that had missed the switch would differ in the
        // second reading.
        string switched = Driver.Read("UIHallMain");

        UIHallFriend.OpenUI(null);
        Driver.Back();
        Driver.Tap("CityTeamPanle/BtnFold");
        Assert.Equal(Driver.Read("UIHallMain"), switched);
    }

    [Fact]
    public void ARefusedJoinKeepsTheOwnTeamAndSaysWhy()
    {
        ScriptedPlayer carl = Server.Join("Carl", level: 4);
        Assert.True(InvitationArrives(PVPMODE.MELEE));
        Driver.Back();
        Driver.Tap("CityCreateRoomBtn");
        Driver.Tap("UICreateRoom/BtnAddAi");
        // Carl takes a seat in Bob's team between the invitation and its acceptance, and the
        // player's own join is then refused.
        carl.Do(new CSReqJoinTeam { TeamId = Teams.InviteDatas[0].TeamId });

        Driver.Tap("CityFollowPanle/BtnInvited");
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.Tap("UIPopupDialog/First");
        Driver.WaitFor("@Team_25");
        Assert.True(UICreateRoom.IsVisable);
        // The player had already agreed to leave, but the refusal must leave the own room and its
        // bot untouched.
        AssertAgreement(Game.Id, "AI_1");
    }

    [Fact]
    public void ARoomLeavesNoWindowOfTheTownOpen()
    {
        // Sixty days are enough to end the season and bring up its window. TryExit then adds a
        // dialog, so two windows of the town are open when the room is entered.
        Game.MoveClock(TimeSpan.FromDays(60));
        Driver.WaitFor<UIHallSeasonEnd>();
        Assert.True(InvitationArrives(PVPMODE.CUSTOM));
        PlatformBridge.Instance.TryExit();
        // The exit dialog came later and lies on top, so the invitation is raised above it to be
        // tapped.
        UIPopupTeamInvites.Instance.PushToFront();
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.WaitFor<UICreateRoom>();
        Assert.False(UIHallSeasonEnd.HasInstance || UIPopupDialog.HasInstance);

        // The season window was only put aside for the room; it returns once the player has left.
        Driver.Back();
        Driver.Tap("UIPopupDialog/First");
        Driver.WaitFor<UIHallSeasonEnd>();
    }

    [Fact]
    public void ALostConnectionKeepsTheOwnRoomWithItsBots()
    {
        Driver.Tap("CityCreateRoomBtn");
        Driver.Tap("UICreateRoom/BtnAddAi");
        Game.LogInAgain();
        Driver.Pass(1);
        Assert.True(UICreateRoom.IsVisable);
        AssertAgreement(Game.Id, "AI_1");
        Driver.WaitFor("UICreateRoom/Seat2/Fair doll 1");
    }

    [Fact]
    public void ALineHalfWrittenOutlivesTheCaptainsWayIntoARoom()
    {
        Assert.True(InvitationArrives());
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.Tap("CityChatOpenBtn/ButtonClick");
        Driver.Type("UIChat/InputField", "Half a");
        // The captain's change of mode moves the whole team into a room while the member is
        // typing. The chat window and its unsent text must outlive that change of screen.
        _bob.Do(new CSReqSetTeamMode { Mode = PVPMODE.CUSTOM });
        Driver.WaitFor<UICreateRoom>();
        Assert.Equal("Half a", Driver.Read("UIChat/InputField"));
        Driver.Tap("UIChat/CloseBtn");
        Driver.Tap("UICreateRoom/BtnStartChess");
    }

    [Fact]
    public void APortraitInTheFoldedListInvitesOnceInAModeForTeams()
    {
        FriendsDataMgr.Instance.OnReqFollowPlayerById(_bob.Id);
        // In a mode for one player the invitation is refused. In the team mode the first one goes
        // out, and the second falls into the waiting time, so Bob receives a single notice.
        foreach ((PVPMODE mode, string tip) in new[]
        {
            (PVPMODE.NEW_PLAYER, "*is played alone*"), (PVPMODE.VEXMOOR, "@Team_20"), (PVPMODE.VEXMOOR, "@Team_21"),
        })
        {
            Teams.CurrentMode = mode;
            Invite(tip);
        }

        Assert.Single(_bob.Take<CSNtfInviteJoinTeam>());
        Driver.Pass(TeamManager.InviteInterval);
        Invite("@Team_20");
        Invite("@Team_21");
        _bob.LogOut();
        // Waits until the client's cached profile says that Bob cannot be invited, because the
        // menu is expected to drop its entry from then on.
        Driver.WaitUntil(() => PlayerInfoManager.Instance.GetPlayerInfo(_bob.Id) is { CanInvite: false }, seconds: 30);
        Driver.Tap("CityTeamPanle/item_0");
        Assert.False(Driver.IsShown("UIPopupPlayerMenu/GoInvite"));

        void Invite(string tip)
        {
            Driver.Tap("CityTeamPanle/item_0");
            Driver.Tap("UIPopupPlayerMenu/GoInvite");
            Driver.WaitFor($"UIPopupTips/{tip}");
        }
    }

    [Fact]
    public void ACaptainInvitesRemovesAndTurnsTheTeamIntoARoom()
    {
        Teams.CurrentMode = PVPMODE.VEXMOOR;
        FriendsDataMgr.Instance.OnReqFollowPlayerById(_bob.Id);
        Driver.Tap("CityTeamPanle/BtnFold");
        Driver.Tap("CityTeamPanle/BtnInvite");
        Assert.True(Driver.IsShown("CityTeamPanle/BtnCD"));
        // The team's id is taken from the invitation Bob received. The request is kept because he
        // uses it again after being removed.
        var join = new CSReqJoinTeam { TeamId = _bob.Take<CSNtfInviteJoinTeam>().Single().TeamId };
        _bob.Do(join);
        Driver.Tap("CityTeamPanle/BtnTeam");
        Driver.Tap("PlayButton");
        Driver.WaitFor("@Team_7");
        SetReady(_bob);
        AssertAgreement(Game.Id, _bob.Id);
        Driver.Tap("CityTeamPanle/BtnKickOff");
        // The tap on BtnKickOff only asks. Bob must still be in the team until the dialog is
        // confirmed.
        AssertAgreement(Game.Id, _bob.Id);
        Driver.Tap("UIPopupDialog/First");
        AssertAgreement(Game.Id);

        _bob.Do(join);
        AssertAgreement(Game.Id, _bob.Id);
        SetReady(_bob);
        Driver.Tap("PlayButton");
        Driver.Tap("UIHallMain/BtnClose");
        AssertAgreement(Game.Id, _bob.Id);
        Driver.Tap("CityCreateRoomBtn");
        // Turning the team into a room also waits for the answer, so the mode is still the old one
        // here.
        Assert.Equal(PVPMODE.VEXMOOR, Teams.TeamInfo.Mode);
        Driver.Tap("UIPopupDialog/First");
        Driver.Tap("UICreateRoom/Seat2/BtnKickOut");
        // Bob leaves by himself while the question about removing him is open. Confirming it then
        // reports that instead of removing anyone.
        _bob.Do(CSMsgID.REQ_LEAVE_TEAM);
        Driver.Tap("UIPopupDialog/First");
        Driver.WaitFor("@Create_Room_Tips_13");

        Driver.Tap("UICreateRoom/BtnFind");
        uint other = _bob.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.CUSTOM }).TeamId;
        // Written without naming a field, so it also shows that the search window takes the
        // keyboard as it opens.
        Driver.Write($"{other}");
        Driver.PressKey(Key.Enter);
        Driver.WaitFor("UICreateRoomFindPopup/Bob");
        Assert.False(Driver.IsShown("UICreateRoomFindPopup/@Room_FindHint"));
        // The input is read as a number: a leading zero still finds the player's own team, while
        // 12a is no number and 4294967296 is one more than a uint can hold. The 7 is well formed
        // but belongs to no team.
        foreach ((string typed, int tip) in new[] { ("", 3), ($"0{join.TeamId}", 4), ("12a", 5), ("4294967296", 5), ("7", 7) })
        {
            UIPopupTips.Hide();
            Driver.Type("UICreateRoomFindPopup/InputField", typed);
            Driver.Tap("UICreateRoomFindPopup/BtnYes");
            Driver.WaitFor($"@Create_Room_Tips_{tip}");
            Assert.False(Driver.IsShown("UICreateRoomFindPopup/Bob"));
        }

        UIPopupTips.Hide();
        Driver.Type("UICreateRoomFindPopup/InputField", "8");
        // The answer takes 0.2 seconds, so it can arrive only after BtnNo has closed the window.
        // It must neither reopen the window nor raise a tip.
        Game.Delay(0.2);
        Driver.Tap("UICreateRoomFindPopup/BtnNo");
        Driver.Pass(1);
        Assert.Equal((false, false), (UICreateRoomFindPopup.HasInstance, UIPopupTips.HasInstance));
    }

    private void AllowInvitationsOf(string choice)
    {
        UISettings.OpenUI(null);
        Driver.Tap("UISettings/@Account_TabPrivacy");
        Driver.Tap($"UISettings/AllowInvateOptBtn/@{choice}");
        Driver.Back();
    }

    /// <summary>
    /// Answers whether the popup is open half a second after Bob's request, not whether this
    /// request opened it. A popup left over from before also gives true, so close it first when the
    /// result has to speak for the new invitation.
    /// </summary>
    private bool InvitationArrives(PVPMODE mode = PVPMODE.VEXMOOR)
    {
        _bob.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = mode });
        Driver.Pass(0.5);
        return UIPopupTeamInvites.HasInstance;
    }

    private static void SetReady(ScriptedPlayer player) => player.Do(new CSReqTeamReady { Id = player.Id, IsReady = true });

    private void JoinBobsRoom()
    {
        Assert.True(InvitationArrives(PVPMODE.CUSTOM));
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.WaitFor("UICreateRoom/@Hall_ReadyCancel");
    }

    /// <summary>
    /// Pass the members in the order of the server's list, captain included. The player must be in
    /// a team, or the lookup yields null. Order, seats and readiness must match on both sides, and
    /// no lock may be left over the screen.
    /// </summary>
    private void AssertAgreement(params string[] members)
    {
        Driver.Pass(0.1);
        Team team = Server.Get<Teams>().Of(Game.Id)!;
        Assert.Equal(members, team.Members.Select(member => member.Id));
        Assert.Equal(members, Teams.TeamInfo.MemberIds);
        Assert.All(team.Members, member => Assert.Equal(member.Slot, Teams.TeamInfo.GetPlayerSlot(member.Id)));
        // A bot is always ready, a member when marked so, and the captain without any mark while
        // connected. With Bob as an absent captain and the player ready, only the player remains
        // in this list.
        IEnumerable<TeamMember> ready = team.Members.Where(
            member => member.IsBot || member.IsReady || (member.Id == team.Captain && member.AwaySinceMs == null));
        Assert.Equal(ready.Select(member => member.Id), members.Where(Teams.TeamInfo.IsReady));
        Assert.False(UIScreenLock.IsVisable);
    }
}
