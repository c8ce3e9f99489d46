/*
 * Follows chat lines from the key press to the receiver in the world, private, invitation, team
 * and battle channels. What Bob sends passes through the server into ChatMgr and on to the rows of
 * UIChat; what the player writes is read back from the notices that Bob received. Answers take
 * time to arrive, so a test waits for a line or lets time pass before it relies on the result.
 * Pauses of 3 seconds between written lines get past the limit on fast writing.
 */
namespace Vexmoor.Client.Tests;

/// <summary>The chat window against a real server, with a scripted player at the other end.</summary>
public class ChatTests : HallTest
{
    private const string RedPoint = "UIHallMain/CityChatOpenBtn/GoRedPoint";

    private readonly ScriptedPlayer _bob;

    /// <summary>
    /// xUnit creates the class anew for each test, so each one starts with a fresh login and its
    /// own Bob, both at level 4.
    /// </summary>
    public ChatTests()
    {
        Game.LogIn(level: 4);
        _bob = Server.Join("Bob", level: 4);
    }

    private static ChatMgr Chat => ChatMgr.Instance;

    private static ChatScrollViewFiller List => UIChat.Instance.List;

    private string Lines => Driver.Read("UIChat/List");

    [Fact]
    public void TwoPlayersTalkInTheWorldAndOneReportsAndBlocksTheOther()
    {
        _bob.Do(new CSReqWorldChat { Content = "<b>Hello" });
        Driver.WaitFor("UIHallMain/LastWorldChat/[b]Hello");
        OpenChat();
        Write("Hi Bob");
        // Bob receives his own line too, and with its tag intact: the square brackets are put in
        // only where the text is shown.
        Assert.Equal(["<b>Hello", "Hi Bob"], _bob.Take<CSNtfWorldChat>().Select(line => line.WorldChat.Content));
        Assert.Contains("Hi Bob", Lines, StringComparison.Ordinal);
        Write("Too soon");
        Assert.Equal(Localization.GetText("Chat_CD"), Tip);
        Driver.Pass(3);
        // A line with banned words appears masked in the writer's own list but does not reach Bob.
        // Take hands over only what came since the last call, so Empty covers just this line.
        Write("bull shit");
        Assert.Contains("********", Lines, StringComparison.Ordinal);
        Assert.Empty(_bob.Take<CSNtfWorldChat>());

        ChooseInMenu("Chat_Expose");
        Driver.Tap("UIPopupDialog/@Chat_Expose");
        Assert.EndsWith($"reports Bob ({_bob.Id}): [b]Hello", Server.Command("reports"), StringComparison.Ordinal);

        ChooseInMenu("Chat_AddToBlacklist");
        Driver.Tap("UIPopupDialog/@Common_Yes");
        _bob.Do(new CSReqWorldChat { Content = "Unheard" });
        _bob.Do(new CSReqChat { ReceiverId = Game.Id, Content = "Unheard" });
        // Leaves time for the blocked lines to arrive, so that the counts below are not merely
        // read too early. The 3 world lines are Bob's greeting, "Hi Bob" and the masked one.
        Driver.Pass(1);
        Assert.Equal(3, Chat.WorldChatCnt);
        Assert.Equal(0, Chat.PrivateChatCnt);

        Server.Command($"mute {Game.Id} +20s");
        Write("Muted");
        Driver.WaitFor<UIPopupTimeDialog>();
        Assert.Matches(@"again in \d\d\ss\.", Driver.Read("UIPopupTimeDialog"));
        Driver.PressKey(Key.Enter);
        Assert.False(UIPopupTimeDialog.HasInstance);
        Driver.Pass(20);
        Write("Free again");
        Assert.Equal("Free again", _bob.Take<CSNtfWorldChat>().Last().WorldChat.Content);
    }

    [Fact]
    public void WhoWantsBannersInTownHasThemAfterARestartToo()
    {
        OpenChat();
        Driver.Tap("UIChat/BulletToggle");
        // The choice must be stored outside the running game, because the banner is expected only
        // after the restart.
        Game.Restart();
        Game.ClosePopups();

        _bob.Do(new CSReqWorldChat { Content = "Good evening" });
        Driver.WaitFor("UIPopupBulletScreen/*Good evening");
    }

    /// <summary>A line to everybody tells only the sender's name, and the profile was last asked for before the login.</summary>
    [Fact]
    public void AfterAnotherLoginAPartnersProfileIsKnownAgain()
    {
        _bob.Do(new CSReqChat { ReceiverId = Game.Id, Content = "Hello" });
        Driver.WaitFor(RedPoint);
        Game.SwitchAccount("Ann", level: 4, _ => { });
        Game.ClosePopups();

        // This line brings Bob's name without his level. The private line that follows must still
        // fetch the whole profile, though the account before had already asked for it.
        _bob.Do(new CSReqWorldChat { Content = "Good evening" });
        Driver.WaitFor("UIHallMain/LastWorldChat/Good evening");
        _bob.Do(new CSReqChat { ReceiverId = Game.Id, Content = "Hello Ann" });
        Driver.WaitUntil(() => PlayerInfoManager.Instance.GetPlayerInfo(_bob.Id)!.Level == 4);
    }

    [Fact]
    public void AClockThatIsSetBackSilencesNobody()
    {
        OpenChat();
        Write("One");
        // If the pause were measured as the clock's time less that of the last line, two hours
        // back would make it negative and block the player until the clock caught up.
        Driver.MoveClock(TimeSpan.FromHours(-2));
        Driver.Pass(3);
        Write("Two");
        Driver.Pass(3);
        Write("Three");
        Assert.Equal(["One", "Two", "Three"], _bob.Take<CSNtfWorldChat>().Select(line => line.WorldChat.Content));
    }

    [Fact]
    public void APrivateLineWaitsForTheLoginAndTheSettingHoldsBothWays()
    {
        string id = Game.Id;
        Game.Restart(whileAway: () =>
        {
            // Bob writes only once the server counts the player as offline, so the line has to be
            // kept until the login and cannot be delivered live.
            Driver.WaitUntil(() => !Server.Read(id, player => player.IsOnline));
            _bob.Do(new CSReqChat { ReceiverId = id, Content = "While you were out" });
        });
        AssertQuietHall();
        Driver.WaitFor(RedPoint);
        OpenChat();
        Driver.WaitFor("UIChat/List/Bob");
        Assert.Contains("While you were out", Lines, StringComparison.Ordinal);
        Write("Back now");
        Assert.Equal("Back now", _bob.Take<CSNtfChat>().Single().Content);

        // Bob now refuses private lines. The player's line stays in the list, marked as
        // undelivered, and is not silently lost.
        _bob.Do(new CSReqShieldChat { Opening = false });
        Write("Still there?");
        Assert.Equal(Localization.GetText("Chat_Refused"), Tip);
        Driver.WaitFor("UIChat/List/@Chat_Undelivered");
        Driver.Tap("UIChat/CloseBtn");
        UISettings.OpenUI(null);
        Driver.Tap("UISettings/@Account_TabPrivacy");
        Driver.Tap("UISettings/AllowPrivateTalkBtn");
        Driver.Back();
        // The other direction: once the player has switched private talk off, the server refuses
        // Bob's line, and neither a red point nor a window appears.
        Assert.Equal(RESULT.FAIL, _bob.Try(new CSReqChat { ReceiverId = Game.Id, Content = "And you?" }));
        Assert.False(Driver.IsShown(RedPoint) || UIChat.HasInstance);
    }

    [Fact]
    public void ALineHalfWrittenOutlivesEscapeAndIsSentOnce()
    {
        OpenChat();
        Driver.Type("UIChat/InputField", "Half a");
        Driver.Back();
        Assert.False(UIChat.HasInstance);
        OpenChat();
        Assert.Equal("Half a", Driver.Read("UIChat/InputField"));
        Driver.Tap("UIChat/SendBtn");
        // The window is closed and opened again because a draft returns on opening; one that was
        // sent must not.
        Driver.Back();
        OpenChat();
        Assert.DoesNotContain("Half a", Driver.Read("UIChat/InputField"), StringComparison.Ordinal);
    }

    [Fact]
    public void AHalfWrittenLineComesBackOnlyWhereItWasWritten()
    {
        // Drafts belong to the place where they were written: one for Bob, one for Ann and one for
        // the world, and switching between them must bring back the right one.
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        PlayerLinks.OpenChat(_bob.Id);
        Begin("Dear Bob");
        Driver.Back();
        OpenChat();
        Begin("Dear all");
        Driver.Back();

        ann.Do(new CSReqChat { ReceiverId = Game.Id, Content = "Hello" });
        Driver.WaitFor(RedPoint);
        OpenChat();
        Driver.WaitFor("UIChat/List/Hello");
        Begin("Dear Ann");
        Driver.Tap("UIChat/PrivatePlayerListNode/Bob");
        AssertBegun("Dear Bob");
        Driver.Tap("UIChat/PrivatePlayerListNode/Ann");
        AssertBegun("Dear Ann");
        // Moves the caret within Ann's draft. The "!" below is typed at the caret, so "Dear all!"
        // shows that a restored draft has its caret at the end again.
        Driver.PressKey(Key.Left);
        Driver.Tap("UIChat/@Chat_Channel_2");
        AssertBegun("Dear all");
        Input.Post(InputEvent.Type("!"));
        Driver.PressKey(Key.Enter);
        Assert.Equal("Dear all!", ann.Take<CSNtfWorldChat>().Single().WorldChat.Content);

        // Joins two teams in turn. Both times the team's field must be empty, so the draft for
        // Bob's team may not turn up in Ann's.
        foreach (ScriptedPlayer captain in new[] { _bob, ann })
        {
            uint team = captain.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.VEXMOOR }).TeamId;
            TeamManager.Instance.ReqJoinTeam(team, bShowLoading: false);
            Driver.WaitUntil(() => TeamManager.Instance.TeamInfo.TeamId == team);
            Driver.Tap("UIChat/@Chat_Channel_4");
            AssertBegun("");
            Begin("Dear team");
        }

        // Another account opens the same partner, for whom the first one had left "Dear Bob", and
        // must find nothing.
        Game.SwitchAccount("Carl", level: 4, _ => { });
        Game.ClosePopups();
        PlayerLinks.OpenChat(_bob.Id);
        AssertBegun("");

        void Begin(string text) => Driver.Type("UIChat/InputField", text);

        void AssertBegun(string text) => Assert.Equal(text, UIChat.Instance.InputField.Value);
    }

    [Fact]
    public void AnotherPartnersLinesAreCountedAndChatWithSwitchesToThem()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        UIChat.OpenUI(new object[] { 5, _bob.Id });
        ann.Do(new CSReqChat { ReceiverId = Game.Id, Content = "one" });
        ann.Do(new CSReqChat { ReceiverId = Game.Id, Content = "two" });
        _bob.Do(new CSReqChat { ReceiverId = Game.Id, Content = "three" });
        Driver.WaitFor("UIChat/List/three");
        // Ann's two lines count as unread because Bob's talk is the open one, while his own line
        // is seen at once and leaves 0. The list holds only his line.
        Assert.Equal([(ann.Id, 2u), (_bob.Id, 0u)], Chat.GetPrivateTalkerList(false).Select(state => (state.UserId, state.MsgCount)));
        Assert.Equal(1, List.Count);

        UIChat.OpenUI(new object[] { 5, ann.Id });
        Write("four");
        Assert.Equal("four", ann.Take<CSNtfChat>().Single().Content);
        // Ann's "one" and "two" plus the answer "four"; Bob's line stays out.
        Assert.Equal(3, List.Count);
    }

    [Fact]
    public void AnInvitationInTheChatLeadsIntoATeamAndItsChannel()
    {
        uint team = _bob.Ask<CSRspTeamGame>(new CSReqTeamGame { Mode = PVPMODE.VEXMOOR }).TeamId;
        _bob.Do(new CSReqWorldInvite { Content = new InviteInfo { RoomId = (int)team, Key = InviteInfo.DefaultKey }.ToJson() });
        OpenChat();
        Driver.Tap("UIChat/@Chat_Channel_3");
        Assert.Contains("Classic match: Come and play! (1/", Lines, StringComparison.Ordinal);
        // A player who is looking for a match cannot join a team, so the first tap brings only a
        // tip. The search must have ended before the second try.
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitUntil(TeamManager.Instance.IsMatching);
        Driver.Tap("UIChat/JoinBtn");
        Driver.WaitFor("@Invite_Tips_4");
        HallState.Instance.ReqCancelMatching();
        Driver.WaitUntil(() => !TeamManager.Instance.IsMatching());

        OpenChat();
        Driver.Tap("UIChat/@Chat_Channel_3");
        Driver.Tap("UIChat/JoinBtn");
        Assert.Equal(team, TeamManager.Instance.TeamInfo.TeamId);

        _bob.Do(new CSReqTeamMsg { Msg = "Welcome" });
        Driver.WaitFor(RedPoint);
        OpenChat();
        Driver.Tap("UIChat/ExpressionBtn");
        Driver.Tap("UIChat/ExpressionParent/ExpShowItemObj(Clone)");
        // The 0 belongs to Bob's own "Welcome", a line of text without an emotion; the second
        // entry is the one that was tapped.
        Assert.Equal([0, Server.ItemId("emote-hello")], _bob.Take<CSNtfTeamMsg>().Select(line => line.Emotion));
        _bob.Do(CSMsgID.REQ_LEAVE_TEAM);
        Driver.WaitFor("UIChat/List/Bob has left the team");
        Assert.Contains("Welcome", Lines, StringComparison.Ordinal);
    }

    [Fact]
    public void FiveThousandLinesLeaveAsFewRowsAsFiftyAndAReaderInPeace()
    {
        OpenChat();
        Flood(50);
        int objects = UIChat.Instance.SceneObject.GetComponentsInChildren<Transform>(includeInactive: true).Count;
        Flood(5000);
        Assert.Equal(50, List.Count);
        Assert.Equal(objects, UIChat.Instance.SceneObject.GetComponentsInChildren<Transform>(includeInactive: true).Count);
        Assert.EndsWith("line 4999", Chat.GetWorldChatByIdx(49).Msg, StringComparison.Ordinal);
        Assert.True(Driver.IsShown("UIChat/List/line 4999"));

        Driver.Scroll("UIChat/List", -15);
        Assert.True(Driver.IsShown("UIChat/List/line 4982"));
        Flood(12);
        Assert.True(Driver.IsShown("UIChat/List/line 4982"));
        Assert.Equal("12", Driver.Read("UIChat/ObjUnread"));
        Driver.Tap("UIChat/ObjUnread");
        Assert.True(Driver.IsShown("UIChat/List/line 11"));
        Assert.False(Driver.IsShown("UIChat/ObjUnread"));
    }

    [Fact]
    public void InAMatchALineShowsInTheSendersBubbleAndBanner()
    {
        uint bubble = Server.ItemId("heather-bubble"), banner = Server.ItemId("heather-banner");
        // Bob gets the bubble and the banner and wears them before the match starts, since his
        // lines in it are to be drawn with them.
        Server.Change(_bob.Id, player =>
        {
            player.Grant(bubble, 1);
            player.Grant(banner, 1);
            player.Looks.Shown[ITEMTYPE.CHAT_BUBBLE] = bubble;
            player.Looks.Shown[ITEMTYPE.CHAT_DANMAKU] = banner;
        });
        _bob.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR });
        Choose(PVPMODE.VEXMOOR);
        Play();
        _bob.EnterMatch();
        WaitForTheMatchToRun();

        _bob.Battle!.Request(new CSReqPvpChat { ChatType = CHATTYPE.CHATTYPE_BATTLE, Content = "Good <luck" });
        Driver.WaitFor("UIBattlePlayerPanel/Good [luck");
        Assert.Equal("art/bubble-3", Driver.Find("UIBattlePlayerPanel/Good [luck").Transform.Parent!.GetComponent<Image>()!.Sprite!.Name);
        Driver.WaitFor("UIBarragePanel/Danmaku_2(Clone)/Good [luck");
        _bob.Battle.Request(new CSReqPvpChat { ChatType = CHATTYPE.CHATTYPE_BATTLE, Emotion = Server.ItemId("emote-hello") });
        Driver.WaitFor("UIBattlePlayerPanel/Emotion");
        Assert.Equal(1, Driver.Find("UIBattlePlayerPanel/Emotion").Transform.ChildCount);

        Driver.Tap("Button_Chat");
        Assert.False(Driver.IsShown("UIChat/@Chat_Channel_1") || Driver.IsShown("UIChat/@Chat_Channel_2"));
        Write("You too");
        Driver.WaitFor("UIChat/List/You too");
        Assert.Equal("You too", _bob.Battle.Notices.Last(notice => notice.Ntf.PvpChat != null).Ntf.PvpChat.Content);

        Server.Command($"mute {Game.Id} +1h");
        Driver.Pass(3);
        // The answer is held back for 7 seconds: the tip about lateness must come within the first
        // 6, and the refusal within the 3 after that. The muted line may not stay in the list.
        Game.Delay(7);
        Write("Muted");
        Driver.WaitFor("UIPopupTips/@Late_Maybe", seconds: 6);
        Driver.WaitFor("UIPopupTips/@ErrorCode_19", seconds: 3);
        Assert.False(Driver.IsShown("UIChat/List/Muted"));

        // Leaving the match has to close the chat and drop its lines, or they would show up in the
        // next one.
        BattleState.Instance.ProcessLeaveBattle();
        Assert.False(UIChat.HasInstance);
        Assert.Equal(0, Chat.GetChatCount(EChatType.BATTLE_CHAT));
    }

    private void OpenChat() => Driver.Tap("UIHallMain/CityChatOpenBtn/ButtonClick");

    /// <summary>
    /// Names no field, so the chat must already be open to take the text.
    /// </summary>
    private void Write(string text)
    {
        Driver.Write(text);
        Driver.PressKey(Key.Enter);
    }

    private void ChooseInMenu(string key)
    {
        Driver.Tap("UIChat/Other/HeadItem");
        Driver.Tap($"UIPopupButtonMenu/@{key}");
    }

    private void Flood(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Chat.AddWorldMsgData(new CSDTWorldChat { BaseInfo = new() { Id = $"V2{i % 300}", UsrName = "Crowd" }, Content = $"line {i}" });
        }

        Driver.Pass(0.1);
    }
}
