/*
 * The constructor forms the team through the invitation, starts the match from Bob's side and
 * leaves the game with the match running. The tests use the real screen for the player's own moves
 * and raw requests for Bob's, then check the effect on both sides of the team. Host and its
 * Teammate are the game's own view of the two seats.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A team match through the real server, beside a teammate whose every message the test writes.</summary>
public sealed class LiveTeamMatchTests : HallTest
{
    private readonly ScriptedPlayer _bob;

    public LiveTeamMatchTests()
    {
        _bob = Server.Join("Bob", level: 4);
        Game.LogIn(level: 4);
        // Bob invites and later starts, so the game has to accept and be ready before his CSReqPvp
        // is sent.
        _bob.Do(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.TEAM_BATTLE });
        Driver.Tap("UIPopupTeamInvites/BtnAccept");
        Driver.WaitFor("PlayButton/@Hall_ReadyCancel");
        _bob.Do(new CSReqPvp { Mode = PVPMODE.TEAM_BATTLE });
        Driver.WaitUntil(() => BattleState.IsInstanceActive, seconds: 60);
        _bob.EnterMatch();
        WaitForTheMatchToRun();
        Driver.WaitUntil(() => UIHeroSelectPanel.Instance.IsOpen);
        Driver.Tap("Button_Store");
    }

    private static BattlePlayer Host => BattleStuff.HostPlayer!;

    [Fact]
    public void AGiftLandsOnTheTeammatesBoardAndTheirNoticesBreakNothing()
    {
        EquipmentData item = EquipmentResManager.Instance.EquipmentList[0];
        Host.SetEquips([item.ResId]);
        Driver.Tap("Button_Equip");
        Driver.Drag("UIBattleEquipPanel/Cell[0]", "Rect_Give");
        Driver.Tap("UISecondaryPopupView/Button_Confirm");
        Driver.WaitFor("UIBattlePlayerPanel/For you*");
        Assert.Empty(Host.EquipmentList);
        // The item has left the giver and lies on the ground of the teammate's board, as the one
        // item there.
        Assert.Equal((_bob.Id, item.ResId), (Host.Teammate!.UserId, Host.Teammate.BattleArea.GroundEquipments.Single().EquipmentId));
        // Bob's own line must have been told as well, with the item named in the notice's code.
        Assert.Contains($"|4;equip_{item.ResId}|", _bob.Battle!.Notices.Last(notice => notice.Ntf.PvpChat != null).Ntf.PvpChat.Content);

        // An open size tag, a very long word and nine chat codes in a row: the text has to appear
        // without its tag and without causing a fault.
        string hostile = $"<Info>2;Mine <size=300>{new string('W', 50)}|{string.Concat(Enumerable.Repeat("4;chat_1001|", 9))}";
        _bob.Battle.Request(new CSReqPvpChat { ChatType = CHATTYPE.CHATTYPE_CAMP, Content = hostile });
        Driver.WaitFor("UIBattlePlayerPanel/Mine*");
        Driver.Pass(0.5);
        Assert.DoesNotContain("<size", Driver.Read("UIBattlePlayerPanel/Mine*"));
        AssertNoFaults();
    }

    [Fact]
    public void BothLendAPieceAndTheTeamGivesUpOnlyWhenBothAgree()
    {
        BattlePlayer mate = Host.Teammate!;
        Driver.Tap("Button_Store");
        Driver.Drag("UIHeroSelecElement (0)", "hand:0");
        Driver.Tap("Button_Store");
        Driver.Drag("hand:0", "share:0");
        Driver.WaitUntil(() => HasBorrowed(mate));
        BobSends(new CommandMoveChessman
        {
            MoveType = CommandMoveChessman.EMoveType.ShopToShare,
            SrcCardEntId = mate.GetShopCardByPos(0)!.Res.EntityResId,
        });
        Driver.WaitUntil(() => HasBorrowed(Host));

        AllowGivingUp();
        BobSends(new CommandGiveUp());
        Driver.WaitFor("@Battle_PlayOn");
        Driver.Tap("@Battle_PlayOn");
        Driver.WaitFor("@Battle_VoteDeclined");
        // One refusal is enough to keep the whole team in the match.
        Assert.False(Host.IsFinish);

        // In place of the rounds that a team has to wait after a refusal.
        Game.ChangeMatch(match => match.PlayerMgr.PlayerList.ForEach(player => player.LastGiveUpRound = 0));
        BobSends(new CommandGiveUp());
        Driver.WaitFor("Button_Confire");
        Driver.Tap("Button_Confire");
        Driver.WaitFor("@Battle_VoteAgreed");
        Driver.WaitFor<UIBattlePlayerFinish>();
        // After the agreement both players must be out, not just the one who asked.
        Assert.True(Host.IsFinish && mate.IsFinish);
    }

    private static bool HasBorrowed(BattlePlayer player) =>
        player.BattleCardsData.Chessmans.Any(piece => piece.Data.Tag == ChessmanCardTag.Share);

    private void BobSends(PlayerCommand command)
    {
        // The command carries the ID of Bob's seat and travels over his own battle line, as it
        // would from a real teammate.
        command.PlayerControlID = Host.Teammate!.ID;
        _bob.Battle!.Request(new CSReqRepPvpAction { Data = FrameCommandHelper.ToSeqData(command) });
    }
}
