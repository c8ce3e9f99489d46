using Vexmoor.Protocol;
using Vexmoor.Server;
using Vexmoor.ServerTesting;

namespace Vexmoor.Workbench.Tests;

/// <summary>Two games in processes of their own, played only by taps.</summary>
[FailsOnLoggedErrors]
public sealed class PlayTogetherTests : IDisposable
{
    private const int LongestWaitSeconds = 900;

    private readonly TestServer _server = new(new TestServerOptions { HasSockets = true });
    private readonly PlayerProcess _ann;
    private readonly PlayerProcess _bob;

    public PlayTogetherTests()
    {
        _ann = new PlayerProcess(_server.Host!.Invitation, health: 1);
        _bob = new PlayerProcess(_server.Host.Invitation, health: 1);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _bob.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void TwoPeopleMeetPlayTheWeeklyGameAsOneCampAndThenEachOtherInARoom()
    {
        string annId = LogIn(_ann, "Ann"), bobId = LogIn(_bob, "Bob");
        Array.ForEach([_ann, _bob], game => game.AwaitReport());
        ReachQuietPage(HallMainState.Name);
        Follow(_ann, "bob");
        Follow(_bob, annId);
        Chat();

        Drive(_ann, "tap ModeArrow", "tap PnlModeList/MELEE", "tap CityTeamPanle/BtnFold", "tap CityTeamPanle/BtnInvite");
        Drive(_bob, "wait UIPopupTeamInvites/Ann", "tap UIPopupTeamInvites/BtnAccept", "wait PlayButton/@Hall_ReadyCancel");
        Drive(_ann, "tap CityTeamPanle/BtnTeam", "wait Members/item_1/ImgReady", "tap PlayButton");
        RelayMatch weekly = AwaitMatch(annId);
        Assert.Equal((PVPMODE.MELEE, 6u), (weekly.Mode, weekly.MeleeRule));
        Assert.Equal([annId, bobId], weekly.Players.Where(seat => seat.Camp == 1).Select(seat => seat.Id));
        LendAndTalk();
        Vote("Button_Cancel");
        Drive(_ann, "wait @Battle_VoteRefused");
        PlayToTheEnd();
        ReachQuietPage(HallMainState.Name);
        Assert.All([_ann, _bob], game => Assert.Equal($"{annId} {bobId}", game.Report.Team));

        Drive(_bob, "tap CityTeamPanle/BtnQuit", "tap UIPopupDialog/First");
        InviteInTheChat();
        AwaitMatch(annId);
        AwaitTheShop();
        Vote("Button_Confire");
        Drive(_ann, "wait @Battle_VoteAccepted");
        PlayToTheEnd();
        ReachQuietPage(HallMainState.Name);

        Drive(_bob, "tap CityTeamPanle/BtnQuit", "tap UIPopupDialog/First", "tap CityCreateRoomBtn", "read TxtRoomId");
        Drive(_ann, "tap CityCreateRoomBtn", "tap UICreateRoom/BtnFind", $"type UICreateRoomFindPopup/InputField {_bob.Report.Printed}",
            "key Enter",
            "wait UICreateRoomFindPopup/Bob", "tap UICreateRoomFindPopup/BtnYes", "wait UICreateRoom/@Hall_ReadyCancel");
        Drive(_bob, ["wait Seat2/ImgReady", .. Enumerable.Repeat("tap BtnAddAi", 6), "tap BtnStartChess"]);
        RelayMatch room = AwaitMatch(annId);
        Assert.Equal((PVPMODE.CUSTOM, 8, 6),
            (room.Mode, room.Players.DistinctBy(seat => seat.Camp).Count(), room.Players.Count(seat => seat.IsRobot)));
        PlayToTheEnd();
        ReachQuietPage(HallCreateRoomState.Name);

        _bob.Kill();
        PassUntil(() => _ann.Report.Team.StartsWith(annId, StringComparison.Ordinal), _ann);
        Drive(_ann, "gone Seat1/Bob", "tap BtnStartChess");
        Assert.Equal(7, AwaitMatch(annId, _ann).Players.Count);
    }

    private static void Drive(PlayerProcess game, params string[] lines)
    {
        foreach (string line in lines)
        {
            game.Give(PlayerOrder.Drive, line);
            game.AwaitReport();
            Assert.False(game.Report.HasFailed, game.Report.Printed);
        }
    }

    private static void Follow(PlayerProcess game, string nameOrId) => Drive(game,
        "tap CityFriendButton/ButtonClick", "tap BtnFindFriend/clickArea", $"type Panle/InputField {nameOrId}", "tap BtnFind",
        "tap Panle/BtnEach", "wait @Friend_FollowSuccess", "back");

    // Following back has greeted Ann in private, so her window opens there.
    private void Chat()
    {
        const string Open = "tap CityChatOpenBtn/ButtonClick", Close = "tap UIChat/CloseBtn";
        Drive(_ann, "wait CityChatOpenBtn/GoRedPoint", Open, "type UIChat/InputField Ready?", "key Enter", "tap UIChat/@Chat_Channel_2");
        Drive(_bob, "wait CityChatOpenBtn/GoRedPoint", Open, "wait UIChat/List/Ready?", "tap UIChat/@Chat_Channel_2",
            "type UIChat/InputField Hello!", "tap UIChat/SendBtn", Close);
        Drive(_ann, "wait UIChat/List/Hello!", Close);
    }

    private void InviteInTheChat()
    {
        Drive(_ann, "tap CityTeamPanle/BtnFold", "tap CityTeamPanle/BtnChatInvited", "tap UIPopupWorldInvite/Send");
        Drive(_bob, "tap CityChatOpenBtn/ButtonClick", "tap UIChat/@Chat_Channel_3", "wait UIChat/JoinBtn", "tap UIChat/JoinBtn",
            "wait PlayButton/@Hall_ReadyCancel");
        Drive(_ann, "wait Members/item_1/ImgReady", "tap PlayButton");
    }

    private void LendAndTalk()
    {
        AwaitTheShop();
        const string Card = "\"UIHeroSelecElement (0)\"";
        Drive(_ann, $"wait {Card}", $"tap {Card}");
        Idle(seconds: 2);
        Drive(_ann, $"gone {Card}/Button_Detail", "tap Button_Store", "drag hand:0 share:0");
        Idle(seconds: 2);
        Drive(_bob, "tap Button_Chat", "tap UIChat/@Chat_Channel_1", "wait \"UIChat/List/I lend*\"",
            "type UIChat/InputField Thanks!", "tap UIChat/SendBtn", "tap UIChat/CloseBtn");
        Idle(seconds: 1);
        Drive(_ann, "wait UIBattlePlayerPanel/Thanks!");
    }

    /// <summary>Ann asks to give up, and Bob presses this button.</summary>
    private void Vote(string answer)
    {
        Drive(_ann, "tap Button_Set", "tap SurrenderGroup", "tap UIPopupDialog/@Common_Yes");
        Idle(seconds: 2);
        Drive(_bob, $"wait UIGiveUpTips/{answer}", $"tap UIGiveUpTips/{answer}");
        Idle(seconds: 2);
    }

    private void AwaitTheShop()
    {
        for (int seconds = 0; !Array.TrueForAll([_ann, _bob], game => game.Report.Printed == "playing 1"); seconds++)
        {
            Assert.True(seconds < LongestWaitSeconds, "The match does not begin.");
            Idle(seconds: 1);
            Array.ForEach([_ann, _bob], game => Drive(game, "match"));
        }

        Idle(seconds: 6);
    }

    /// <summary>Lets the match run without a move of the players.</summary>
    private void Idle(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            _server.Pass(1);
            Array.ForEach([_ann, _bob], game => Drive(game, "pass 1"));
        }
    }

    private string LogIn(PlayerProcess game, string name)
    {
        ScriptedPlayer owner = _server.Join(name, level: 4);
        owner.LogOut();
        game.Give(PlayerOrder.LogIn, owner.LoginRequest.AuthSDKCode[Invitation.SecretParameter]);
        return owner.Id;
    }

    private RelayMatch AwaitMatch(string id, params PlayerProcess[] games)
    {
        Matches matches = _server.Get<Matches>();
        PassUntil(() => _server.Run(_ => matches.IsPlaying(id)), games);
        return _server.Run(_ => matches.Of(id)!);
    }

    private void PlayToTheEnd()
    {
        Matches matches = _server.Get<Matches>();
        PassUntil(() => _server.Run(world => !world.Online.Any(player => matches.IsPlaying(player.Id))));
        Array.ForEach([_ann, _bob], game => Drive(game, "wait UIBattlePlayerFinish/Leave", "tap UIBattlePlayerFinish/Leave"));
    }

    /// <summary>Closes whatever comes up, until both games have stood on that page for a few seconds.</summary>
    private void ReachQuietPage(string page)
    {
        int quietSeconds = 0;
        PassUntil(() =>
        {
            PlayerProcess[] busy = Array.FindAll([_ann, _bob], game => game.Report.Page != page || game.Report.IsHeldUp);
            Array.ForEach(busy, game => Drive(game, game.Report.Page == HallMainState.Name ? "back" : "pass 0"));
            quietSeconds = busy.Length == 0 ? quietSeconds + 1 : 0;
            return quietSeconds == 3;
        });
    }

    /// <param name="games">Both unless given.</param>
    private void PassUntil(Func<bool> isDone, params PlayerProcess[] games)
    {
        games = games is [] ? [_ann, _bob] : games;
        for (int seconds = 0; !isDone(); seconds++)
        {
            Assert.True(seconds < LongestWaitSeconds, string.Join("; ", games.Select(game => game.Report)));
            _server.Pass(1);
            Array.ForEach(games, game => game.Give(PlayerOrder.Play));
            Array.ForEach(games, game => game.AwaitReport());
        }
    }
}
