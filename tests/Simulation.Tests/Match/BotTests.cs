/*
 * Checks the choices of computer players, from a single purchase to a whole match. The small tests
 * lay out hand, board and shop by hand and then ask ShopAdvisor, step one Bot, or run the match to
 * a given phase. The large ones let bots play by themselves and compare state digests or count
 * allocated bytes, so they depend on bots that act the same for the same seed.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public class BotTests
{
    [Theory]
    [InlineData(new uint[] { 106, 106 }, new uint[] { 125, 106 }, 1)]
    [InlineData(new uint[] { 101 }, new uint[] { 125, 111 }, 1)]
    [InlineData(new uint[0], new uint[] { 124, 125 }, 0)]
    [InlineData(new uint[] { 101, 101, 103, 103, 104 }, new uint[] { 104, 125 }, 1)]
    [InlineData(new uint[] { 101, 101, 103, 103, 104 }, new uint[] { 104, 125, 104 }, 0)]
    public void ABotBuysCopiesThenSynergiesThenStrength(uint[] hand, uint[] offer, int chosenSlot)
    {
        // Copies win when three are within reach: two 106 in hand and one on offer. One 104 in
        // hand and one on offer make only two, so 125 is chosen; a second 104 on offer turns the
        // choice to slot 0.
        using var match = new TestMatch(bots: true);
        Array.ForEach(hand, card => InHand(match.First, 0, Card(card)));
        match.First.GuideRefreshShopCards([.. offer.Select(card => Card(card))]);

        Assert.Same(match.First.ShopCards[chosenSlot], new ShopAdvisor(match.First).Choose(new PlayerRoundHpAiConfig()));
    }

    [Fact]
    public void ABotBuysAWildcardForAStarUpAndUsesItWhereItIsWorthMost()
    {
        using var match = new TestMatch(bots: true);
        OnBoard(match.First, 0, 0, Card(101));
        OnBoard(match.First, 1, 0, Card(101));
        InHand(match.First, 0, Card(125));
        match.First.GuideRefreshShopCards([Card(124), Card(Wildcard)]);
        Assert.True(new ShopAdvisor(match.First).Choose(new PlayerRoundHpAiConfig()).Res.IsWildcard);

        InHand(match.First, 1, Card(125));
        InHand(match.First, 2, Card(Wildcard));
        // The wildcard could complete the pair of 101 on the board or the pair of 125 in hand. It
        // must go to the 125s, which leaves one upgraded card in hand and both 101s in place.
        new Bot((VexmoorContext)match.Context, match.First).Step();

        Assert.Equal(Id(125, 2), Assert.Single(match.First.HandCards).Res.EntityResId);
        Assert.Equal(2, match.First.OwnPieces.Count);
    }

    [Fact]
    public void ABotGivesAnItemToThePieceThatHitHardest()
    {
        // With no gold, and none to be had under a maximum of 0, the bot cannot buy pieces that
        // would blur the result.
        using var match = new TestMatch(bots: true, rules: mode => (mode.InitLevel, mode.InitGold, mode.MaxGold) = (2, 0, 0));
        OnBoard(match.First, 0, 0, Card(101));
        ChessmanCardData carry = OnBoard(match.First, 1, 0, Card(102));
        match.RunTo(2, RoundPhase.RoundStart);
        // The damage is entered after round 2 has begun, so that it counts as that of the last
        // round when the bot hands out items.
        match.First.LastRoundStat.AddChessmanDamage(Id(102), DamageType.Physical, 500);
        match.First.SetEquips([A, B]);
        match.RunTo(2, RoundPhase.BattleStart);

        Assert.Equal([X], Ids(carry.EquipmentList));
    }

    [Fact]
    public void APlayersComputerPartnerPlaysAtTheStrengthOfItsModeAndKeepsItsRank()
    {
        using var match = new TestMatch(players: 4, seats: info =>
        {
            info.PlayerList[2].IsComputer = true;
            info.PlayerList[2].Mmr = 1500;
        }, rules: mode =>
        {
            Teams(mode);
            mode.PlayerAi = [new() { MaxMmr = 900 }, new() { MaxMmr = 9999 }];
        });
        BattlePlayer partner = match.First.Teammate;

        // By its own rank of 1500 the partner would fall under the second entry, 9999; the 900
        // shows that its rank is not what picks the strength.
        Assert.Equal((1500u, 900), (partner.Mmr, partner.AiConfig.MaxMmr));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void BotsPlayTheSameWholeMatchAtAnyPace(bool teams)
    {
        ulong Play(ulong seed, int pace)
        {
            using var match = new TestMatch(8, teams ? FullGame + (Action<VexmoorModeCfg>)Teams : FullGame, bots: true, seed);
            match.RunToEnd(pace);
            BattlePlayerRoundStat[] rounds = [.. match.Players.SelectMany(player => player.Stat.RoundStats)];
            // These checks make sure that the match had upgrades and composed items, without which
            // equal digests would prove little.
            Assert.Contains(rounds, round => round.UpgradeChessList.Count > 0);
            Assert.Contains(rounds, round => round.EquipComposeList.Count > 0);
            Assert.InRange(match.Context.PlayerMgr.TeamList.Count(team => !team.IsFinish), 0, 1);
            return StateDigest.OfMatch(match.Context);
        }

        ulong digest = Play(7, pace: 1);
        // Another seed must give another digest, or the equality below would hold for a digest
        // that notices nothing.
        Assert.NotEqual(digest, Play(8, pace: 66));
        Assert.Equal(digest, Play(7, pace: 66));
    }

    [Fact]
    public void FramesInWhichBotsOnlyThinkAllocateNothing()
    {
        using var match = new TestMatch(8, mode => mode.PrepareTimeCfg = [], bots: true);
        // The first stretch takes up the allocations that happen only once, so the second measures
        // the steady state. Nothing else may run between the two readings, and only this thread is
        // counted.
        match.Advance(1000);
        long before = GC.GetAllocatedBytesForCurrentThread();
        match.Advance(1000);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
