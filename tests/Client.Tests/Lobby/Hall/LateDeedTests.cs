/*
 * Sends requests whose answers come after the client has given up waiting, and checks that the
 * client ends up with what the server holds. The constructor logs in and lets Bob join, and as
 * xUnit makes a new instance for each test case, each starts with its own pair of players. The
 * pattern is a delay of 7, a request, the timeout tip within 6 and then enough time for the answer
 * to arrive. Friend, chat, gift and room requests are compared through State, while searches and
 * chat lines have tests of their own.
 */
using static Vexmoor.Protocol.FRIENDTYPE;

namespace Vexmoor.Client.Tests;

/// <summary>Requests that move no goods: an answer counts also when the player has been told that none came.</summary>
public sealed class LateDeedTests : HallTest
{
    private readonly ScriptedPlayer _bob;

    public LateDeedTests()
    {
        Game.LogIn(level: 4);
        _bob = Server.Join("Bob", level: 4);
    }

    private static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    private static TeamManager Teams => TeamManager.Instance;

    /// <summary>In an order in which each can succeed.</summary>
    private (string Name, Action Ask)[] Deeds =>
    [
        ("follow", () => Friends.OnReqFollowPlayerById(_bob.Id)),
        ("unfollow", () => Friends.OnUnfollowPlayerById(_bob.Id)),
        ("block", () => Friends.ReqAddPlayerToBlacklist(_bob.Id)),
        ("unblock", () => Friends.ReqRemovePlayerFromBlacklist(_bob.Id)),
        ("who sees the matches", () => Friends.ReqHistoryPvpShowPermission(HISTORYPVPSHOWPERMISSION.SHOWPERMISSION_DENIED)),
        ("who may write", () => ChatMgr.Instance.ReqIsShieldPrivate(!GameSettings.Instance.ShieldPrivate)),
        ("gift", AppointmentAwardInfo.Instance.ReqGetAward),
        ("new room", () => Teams.ReqCreateTeam(PVPMODE.CUSTOM)),
        ("bot", Teams.ReqAddRoomAI),
        ("way out", () => Teams.ReqLeaveTeam()),
    ];

    /// <summary>
    /// Covers what the deeds change, as text, so that two moments can be compared. Member ids are
    /// sorted because their order may differ after a login.
    /// </summary>
    private static string State => string.Join("; ",
        string.Join(",", Friends.GetFriendIdsByType(FOLLOW)),
        string.Join(",", Friends.GetFriendIdsByType(BLACKLIST)),
        SelfPlayerInfo.Instance.PlayerInfo.permission.ShowPvpHistory,
        GameSettings.Instance.ShieldPrivate,
        AppointmentAwardInfo.Instance.State,
        string.Join(",", Teams.TeamInfo.MemberIds.Order()));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AfterALateAnswerTheGameKnowsWhatANewLoginTells(bool triesAgain)
    {
        // The deeds build on each other within one session: the bot needs the room, and the way
        // out needs both left standing by the rounds before.
        foreach ((string name, Action ask) in Deeds)
        {
            string before = State;
            Game.Delay(7);
            ask();
            Driver.WaitFor("UIPopupTips/@Common_TimeOut", seconds: 6);
            // The tip comes before the answer, so nothing may have changed yet.
            Assert.True(before == State, $"'{name}' counts without an answer.");
            if (triesAgain)
            {
                ask();
            }

            Driver.Pass(3);
            string late = State;
            Assert.True(before != late, $"The late answer to '{name}' does not count.");

            Game.LogInAgain();
            Driver.Pass(1);
            // The new login brings the server's view, which shows whether the late answer, or two
            // of them, was taken in correctly.
            Assert.Equal(late, State);
            Game.ClosePopups();
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASearchWithoutAnAnswerIsTakenBack(bool triesAgain)
    {
        Choose(PVPMODE.VEXMOOR);
        Game.Delay(7);
        Driver.Tap("UIHallMain/PlayButton");
        Driver.WaitFor("UIPopupTips/@Common_TimeOut", seconds: 6);
        if (triesAgain)
        {
            Driver.Tap("UIHallMain/PlayButton");
        }

        Driver.Pass(3);
        // Unlike the other deeds, a late answer alone must not start the search, or the player
        // would be drawn into a match after being told that none was sought. Only a second press
        // leads to a battle.
        Assert.Equal(triesAgain, Search.IsMatching);
        Assert.False(UIPopupTips.HasInstance);
        Driver.Pass(8);
        Assert.Equal(triesAgain, BattleState.IsInstanceActive);
    }

    [Fact]
    public void ALineWithoutAnAnswerIsMarkedUntilItComes()
    {
        UIChat.OpenUI(new object[] { EChatType.PERSONAL_CHAT, _bob.Id });
        Game.Delay(7);
        Driver.Type("UIChat/InputField", "Hi");
        Driver.PressKey(Key.Enter);
        Driver.WaitFor("UIChat/List/@Chat_NoAnswer", seconds: 6);
        Assert.True(Driver.IsShown("UIPopupTips/@Late_Maybe"));

        Driver.Pass(3);
        Assert.False(Driver.IsShown("UIChat/List/@Chat_NoAnswer"));
        // One line in the list and one message at Bob: the late answer clears the mark without a
        // second copy.
        Assert.Equal((1, "Hi"), (UIChat.Instance.List.Count, _bob.Take<CSNtfChat>().Single().Content));
    }

    [Fact]
    public void ALostLineOfAMatchIsToldAndTheTownStandsAfterItWhileTheHallIsSilent()
    {
        Choose(PVPMODE.VEXMOOR);
        Play();
        WaitForTheMatchToRun();
        Game.Delay(1);
        ChatMgr.Instance.ReqPvpChat(new SendChatData("Hi"));
        // Shorter than the delay of 1, so the line is cut while the answer is still due.
        Driver.Pass(0.2);
        LiveGame.Cut(LineKind.Battle);
        Driver.WaitFor("UIPopupTips/@Late_Maybe");

        Driver.Pass(5);
        ChatMgr.Instance.ReqPvpChat(new SendChatData("Bye"));
        Game.Delay(7);
        BattleState.Instance.ProcessLeaveBattle();
        double left = Time.Real;
        Driver.WaitUntil(() => UIHallMain.IsVisable);
        Assert.False(UIPopupTips.HasInstance);
        // Far below the delay of 7, so the town cannot have waited for an answer from the hall.
        Assert.InRange(Time.Real - left, 0.4, 1.5);
    }
}
