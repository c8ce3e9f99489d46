/*
 * Checks what teammates have in common: health, defeat, votes to give up, shared cards and gifts.
 * Four players form two teams, with Player acting and Mate looking on or answering. A shared card
 * appears on the mate's board as a mirror piece, and Mirrors reads those pieces back. Votes and
 * defeats are settled by Advance rather than by the call that causes them, so the tests step the
 * match before they look.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public sealed class TeamTests : IDisposable
{
    private readonly TestMatch _match = new(players: 4, rules: Teams);

    private BattlePlayer Player => _match.First;

    private BattlePlayer Mate => Player.Teammate;

    /// <summary>
    /// The ids include the star, so a star-up of the shared card shows here too.
    /// </summary>
    private uint[] Mirrors =>
        [.. Mate.BattleCardsData.GetBattleChessmans(ChessmanCardTag.Share).Select(piece => piece.Data.Res.EntityResId)];

    public void Dispose() => _match.Dispose();

    [Fact]
    public void ATeamSharesItsHealthAndFallsTogether()
    {
        _match.Context.ProcessDecPlayerHp(Player, 30);
        Assert.Equal((70, 70), (Player.Hp, Mate.Hp));

        _match.Context.ProcessDecPlayerHp(Mate, 500);
        // The damage empties the shared health; the fall itself is worked out in the next frame.
        // With one team left, the match is over as well.
        _match.Advance();
        Assert.True(Player.IsFinish && Mate.IsFinish && _match.Context.Finished);
        Assert.Equal((0, 0), (BattleReports.DeathIndexOf(_match.Context, Player), BattleReports.DeathIndexOf(_match.Context, Mate)));
    }

    [Fact]
    public void TeamsArePlacedInTheOrderInWhichTheyFall()
    {
        using var match = new TestMatch(players: 8, rules: Teams);
        List<BattleTeam> teams = [.. match.Context.PlayerMgr.TeamList];
        int[] falling = [2, 0, 3];
        foreach (int team in falling)
        {
            match.Context.ProcessDecPlayerHp(teams[team].PlayerList[1], 500);
            // A frame between the blows makes the teams fall one after another, so each gets its
            // own index.
            match.Advance();
        }

        // The index follows the order of falling: team 2 has 0, team 0 has 1, team 3 has 2, and
        // the survivor has -1. One member is struck and the other is read, so the index holds for
        // both.
        Assert.Equal([1, -1, 0, 2], teams.Select(team => BattleReports.DeathIndexOf(match.Context, team.PlayerList[0])));
        Assert.Equal([teams[1], teams[3], teams[0], teams[2]], match.Context.PlayerMgr.RankedTeamList);
        Assert.True(match.Context.Finished);
    }

    [Fact]
    public void WithTwoTeamsTheMembersChangeOpponentsEachRound()
    {
        uint EnemyIn(int round)
        {
            _match.RunTo(round, RoundPhase.Prepare);
            return _match.Context.PlayerRoundEnemyInfoList[0].Enemy.ID;
        }

        // The tuple is evaluated from left to right, which matters because the match can only run
        // forward.
        Assert.Equal((4u, 2u, 4u), (EnemyIn(1), EnemyIn(2), EnemyIn(3)));
    }

    [Fact]
    public void ABotJoinsOnlyAVoteThatIsOpen()
    {
        var bot = new Bot(_match.Context, Mate);
        Assert.Null(bot.AiAgreeGiveUp());

        Player.DoGiveUp(true);
        // The call casts the bot's vote itself, so a second call finds nothing left to agree to.
        Assert.NotNull(bot.AiAgreeGiveUp());
        Assert.True(Mate.IsAgreeGiveup);
        Assert.Null(bot.AiAgreeGiveUp());
    }

    [Fact]
    public void ABotGivesItemsAwayUntilItsDepotIsEmpty()
    {
        var bot = new Bot(_match.Context, Mate);
        Mate.SetEquips([A]);

        Assert.NotNull(bot.AiGiveEquip());
        // The gift lands on the teammate's ground and not in the depot, so it still has to be
        // picked up.
        Assert.Single(Player.BattleArea.GroundEquipments);
        Assert.Null(bot.AiGiveEquip());
    }

    [Fact]
    public void AnIgnoredVoteCountsAsRefusedAndBlocksTheNext()
    {
        Player.DoGiveUp(true);
        // The vote still stands after 600 frames and lapses on the next one.
        _match.Advance(600);
        Assert.True(Player.IsAgreeGiveup);

        _match.Advance();
        Assert.False(Player.IsAgreeGiveup);
        // The waiting time binds the teammate too, not just the player who asked.
        Assert.Equal(CommandExecResult.TimeInvalid, Mate.DoGiveUp(true));

        // A later one lasts as long.
        _match.RunTo(Player.LastGiveUpRound + _match.Context.ModeCfg.GiveUpCDRound, RoundPhase.Prepare);
        Assert.Equal(CommandExecResult.Success, Player.DoGiveUp(true));
        _match.Advance(600);
        Assert.True(Player.IsAgreeGiveup);
    }

    [Fact]
    public void ATeammateWhoseLineBreaksDuringAVoteHasNotRefused()
    {
        Player.DoGiveUp(true);
        Mate.IsOnline = false;
        _match.Advance(601);
        Assert.False(Player.IsAgreeGiveup);

        // Here the vote lapsed without a refusal, so a new one may start at once, unlike after an
        // ignored vote. The absent teammate now counts as agreeing.
        Assert.Equal(CommandExecResult.Success, Player.DoGiveUp(true));
        Assert.True(Mate.IsAgreeGiveup);
    }

    [Fact]
    public void AnAgreedVoteEndsTheTeamAfterTwoSeconds()
    {
        Player.DoGiveUp(true);
        Mate.DoGiveUp(true);
        // Both have agreed, but the team stays in for 26 more frames and goes out on the 27th.
        _match.Advance(26);
        Assert.False(Player.IsFinish);

        _match.Advance();
        Assert.True(Player.IsFinish && Mate.IsFinish);
    }

    [Fact]
    public void AShareFollowsItsCardThroughMovesAStarUpAndTheSale()
    {
        ChessmanCardData card = InHand(Player, 0, Card(101));
        InHand(Player, 1, Card(101));
        // The card goes from hand slot 0 to share slot 1 and yet stays in the hand, from where the
        // next call puts it on the board.
        Player.HandToShareArea(0, 1);
        Player.ChessmanHandToBattle(0, 2, 2);
        Assert.Equal([Id(101)], Mirrors);

        // ShareCards is indexed by entry, not by slot: the only share is entry 0 although it sits
        // in slot 1.
        ChessmanCardData mirror = Player.ShareCards[0].MirrorData;
        Mate.SetEquips([A]);
        // The mate may equip a mirror but not sell it. The item goes to the real card, which still
        // belongs to Player.
        Assert.False(Mate.ChessmanBattleToStore(mirror.PosX, mirror.PosY));
        Assert.True(Mate.EquipmentDepotToBattleChessman(A, mirror.PosX, mirror.PosY));
        Assert.Equal([A], Ids(card.EquipmentList));

        InShop(Player, 101);
        // The board piece, the card left in the hand and the bought one make three copies. The
        // mirror becomes two-star and the share keeps its slot.
        Player.ChessmanStoreToBattle(Id(101), 0, 2, 2);
        Assert.Equal([Id(101, 2)], Mirrors);
        Assert.NotNull(Player.GetShareCardByPos(1));

        Player.ChessmanBattleToStore(2, 2);
        Assert.Empty(Mirrors);
        // The item goes to the seller's depot, although the mate had given it.
        Assert.Equal([A], Ids(Player.EquipmentList));
    }

    [Fact]
    public void SharesChangedDuringAFightAreSettledAtTheNextPreparation()
    {
        InHand(Player, 0, Card(101));
        InHand(Player, 1, Card(102));
        Player.HandToShareArea(0, 0);
        _match.RunTo(1, RoundPhase.Battle);
        // Kept before the sale, because its cell is needed afterwards to try equipping a piece
        // whose card is gone.
        ChessmanCardData mirror = Player.ShareCards[0].MirrorData;
        Player.ChessmanHandToStore(0);
        Mate.SetEquips([A]);
        Assert.False(Mate.EquipmentDepotToBattleChessman(A, mirror.PosX, mirror.PosY));
        // The board is fixed during the fight, so the mirror of the sold card is cleared only when
        // preparation begins.
        _match.RunTo(2, RoundPhase.Prepare);
        Assert.Empty(Mirrors);

        _match.RunTo(2, RoundPhase.Battle);
        // Card 102 still lies in hand slot 1, as the sale left slot 0 empty. Shared in a fight, it
        // gets its mirror at the next preparation.
        Player.HandToShareArea(1, 0);
        Assert.Empty(Mirrors);
        _match.RunTo(3, RoundPhase.Prepare);
        Assert.Equal([Id(102)], Mirrors);
    }

    [Fact]
    public void AGivenCardCostsItsSellPriceOrGoesBackForNothing()
    {
        InHand(Player, 0, Card(106, 2));
        InHand(Player, 1, Card(101));
        Assert.Equal(CommandExecResult.Success, Player.ChessmanGive(true, Id(106, 2), 0, 0));
        // The place for gifts is still taken by the first card; the same call succeeds once the
        // mate has accepted it.
        Assert.Equal(CommandExecResult.TargetInvalid, Player.ChessmanGive(true, Id(101), 1, 0));
        Assert.Equal(CommandExecResult.Success, Mate.ChessmanMailBoxAccept(false, Id(106, 2), 0, 3, 3));
        Assert.Equal(CommandExecResult.Success, Player.ChessmanGive(true, Id(101), 1, 0));
        Assert.Equal(CommandExecResult.Success, Mate.ChessmanMailBoxBack(Id(101), 0));

        // The mate pays 4 of his 5 gold for the accepted card, the giver receives nothing, and the
        // returned card costs neither of them.
        Assert.Equal((5, 1), (Player.Gold, Mate.Gold));
        // Accepting makes the mate the owner; sending back leaves the card with the giver.
        Assert.Equal((Mate.ID, Player.ID), (Mate.OwnPieces[0].Data.OwnerId, Player.HandCards[0].OwnerId));
    }
}
