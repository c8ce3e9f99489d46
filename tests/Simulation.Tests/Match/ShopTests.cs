/*
 * Checks what the shop offers, what a purchase or sale changes, and how both draw on the common
 * card pool. Offer copies the card ids of a player's shop, so an old offer can be compared with
 * the one that replaces it. Several tests fix the rules or the random seed to make the draws
 * predictable, then refresh directly or run to the next preparation, which renews the shop.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public class ShopTests
{
    [Fact]
    public void TheSeedDecidesTheOpeningShops()
    {
        using var match = new TestMatch(players: 8);

        // These ids pin down the number and order of random draws; a change to either shifts the
        // offers even if the odds stay the same.
        Assert.Equal([113, 106, 122, 108, 118], Offer(match.Players[0]));
        Assert.Equal([117, 121, 125, 123, 113], Offer(match.Players[1]));
        Assert.Equal([107, 110, 102, 108, 116], Offer(match.Players[2]));
        Assert.Equal([112, 109, 116, 123, 109], Offer(match.Players[7]));
        // Eight shops of five cards take 40 copies out of the pool, and the 85 left are counted by
        // tier.
        Assert.Equal([40, 23, 14, 7, 1], match.Context.CardPool.QualityCardPool.Select(tier => tier.LeftCnt));
    }

    [Fact]
    public void TheChanceOfAnIdentityFollowsTheCopiesLeft()
    {
        using var match = new TestMatch(players: 8);
        match.Context.CardPool.Initialize(match.Context);

        Assert.Equal(120_000, match.Context.CardPool.GetPlayerIdentityProb(match.First, RareIdentity));
    }

    [Fact]
    public void AnEmptyPoolStillCostsADrawForEachSlot()
    {
        using var match = new TestMatch(rules: mode => mode.PlayerCntToCardSetCnts = [new() { CardSetCnt = 0 }]);
        // The twin starts from the match's current seed and draws five times. Equal seeds
        // afterwards prove that the refresh drew once per slot although it found no card, so later
        // random results do not depend on how full the pool is.
        var twin = new FastRandom();
        twin.InitSeed(match.Context.Random.CurrentSeed);
        Array.ForEach(new int[5], _ => twin.NextRandom());

        Assert.Equal(CommandExecResult.Success, match.First.RefreshShopCards(free: false));
        Assert.Empty(match.First.ShopCards);
        // The refresh is paid for even though it brings nothing: 5 gold less 2.
        Assert.Equal((3, twin.CurrentSeed), (match.First.Gold, match.Context.Random.CurrentSeed));
    }

    [Fact]
    public void LateOffersAvoidTheLastOneAndThreeStarPieces()
    {
        using var match = new TestMatch();
        match.RunTo(4, RoundPhase.Prepare);
        OnBoard(match.First, 0, 0, Card(101, 3));
        for (int i = 0; i < 50; i++)
        {
            // The current offer must be noted before the refresh replaces it. Card 101 is avoided
            // as well, since its three-star piece is on the board.
            uint[] avoided = [101, .. Offer(match.First)];
            match.First.RefreshShopCards(free: true);
            Assert.Empty(Offer(match.First).Intersect(avoided));
        }
    }

    [Fact]
    public void SpecialPiecesAppearAfterTheirRound()
    {
        using var match = new TestMatch(rules: mode => mode.SpecialChessmanInfos = [new() { EntityResId = Id(Wildcard), ProbCnt = 1 }]);
        // Round 5 still offers ordinary cards; from round 6 the special piece fills all five slots
        // under these rules.
        match.RunTo(5, RoundPhase.Prepare);
        Assert.DoesNotContain(Wildcard, Offer(match.First));

        match.RunTo(6, RoundPhase.Prepare);
        Assert.Equal(Enumerable.Repeat(Wildcard, 5), Offer(match.First));
    }

    [Fact]
    public void ALockedOfferStaysOnce()
    {
        using var match = new TestMatch();
        uint[] offer = Offer(match.First);
        match.First.ShopLocked = true;
        match.RunTo(2, RoundPhase.Prepare);

        Assert.Equal(offer, Offer(match.First));
        // The lock is used up by the round it protects, so the next one brings a new offer.
        Assert.False(match.First.ShopLocked);
    }

    /// <summary>
    /// The first four rows name cells outside the eight by four board. Card 102 is not what lies in
    /// shop slot 0, and with no gold the right card cannot be paid for.
    /// </summary>
    [Theory]
    [InlineData(101u, 5, 100, 0, CommandExecResult.TargetInvalid)]
    [InlineData(101u, 5, -1, 0, CommandExecResult.TargetInvalid)]
    [InlineData(101u, 5, 0, -1, CommandExecResult.TargetInvalid)]
    [InlineData(101u, 5, 0, 4, CommandExecResult.TargetInvalid)]
    [InlineData(102u, 5, 0, 0, CommandExecResult.SelfInvalid)]
    [InlineData(101u, 0, 0, 0, CommandExecResult.ResInValid)]
    public void ARefusedPurchaseChangesNothing(uint card, int gold, int x, int y, CommandExecResult expected)
    {
        using var match = new TestMatch();
        InShop(match.First, 101);
        match.First.Gold = gold;
        // Taken after shop and gold are set up, so the digest can differ only through the purchase
        // itself.
        ulong before = StateDigest.OfMatch(match.Context);

        Assert.Equal(expected, match.First.ChessmanStoreToBattle(Id(card), 0, x, y));
        Assert.Equal(before, StateDigest.OfMatch(match.Context));
    }

    [Fact]
    public void SellingReturnsCopiesAndEquipmentAndRespectsTheGoldCap()
    {
        using var match = new TestMatch();
        InHand(match.First, 0, Card(106, 2, A, X));
        match.First.Gold = 98;
        int copies = match.CopiesInPool;

        Assert.True(match.First.ChessmanHandToStore(0));
        // A two-star card gives three copies back to the pool. Gold stops at the cap of 100.
        Assert.Equal((100, copies + 3), (match.First.Gold, match.CopiesInPool));
        Assert.Equal([X, A], Ids(match.First.EquipmentList));
        // The round records 2, the gold that arrived below the cap, while the player's overall sum
        // stays at 0 here.
        Assert.Equal(2u, match.First.CurRoundStat.GainMoneyDict[MONEYSOURCE.SELL_CHESS]);
        Assert.Equal(0u, match.First.Stat.SumGainMoney);
    }

    private static uint[] Offer(BattlePlayer player) => [.. player.ShopCards.Select(card => card.Res.CardResId)];
}
