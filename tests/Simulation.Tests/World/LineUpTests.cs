/*
 * Checks star-ups, identities and the change module on the first player's board. Place puts cards
 * in a row, the first being the oldest, and Combine runs the star-ups, counts them and collects
 * surplus equipment in _depot. Tests of identities first change the shared record, then place the
 * cards and read the counts from the camp's data. No round has to run except where a buff depends
 * on the phase.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

/// <summary>What the pieces of a camp make of each other: star-ups and identities.</summary>
public sealed class LineUpTests : IDisposable
{
    private const uint SharedIdentity = 2;

    private readonly TestMatch _match = new();
    private readonly List<EquipmentData> _depot = [];

    private BattleArea Area => _match.First.BattleArea;

    private CampChessmanBattleData Camp => _match.First.BattleCardsData;

    public void Dispose() => _match.Dispose();

    // Each digit is the star of a copy in that column; 0 is an empty cell.
    [Theory]
    [InlineData("1111", "1200", 1)]
    [InlineData("21121", "30000", 2)]
    [InlineData("11", "11", 0)]
    [InlineData("333", "333", 0)]
    public void TheNewestCopiesCombineOnTheCellOfTheOldestOfThem(string before, string after, int starUps)
    {
        // In "1111" the three newest copies are in columns 1 to 3, so the two-star piece stands in
        // column 1 and column 0 is left over. In "21121" the ones combine in column 1, and the new
        // two then joins those of columns 0 and 3 to make a three in column 0. Three stars are the
        // top, so "333" stays.
        Place([.. before.Select(star => Card(101, (uint)(star - '0')))]);

        Assert.Equal(starUps, Combine());
        // The hundreds digit of a unit's ResID is its star.
        Assert.Equal(after, string.Concat(before.Select((_, x) => Area.GridMgr.GetGrid(x, 0).OccupyEntity?.ResID / 100 % 10 ?? 0)));
        Assert.Equal(Camp.Chessmans.Count, Area.UnitList.Count);
    }

    [Fact]
    public void TheOldestCopysEquipmentIsTheFirstToGoToTheDepot()
    {
        // Six pieces of equipment stay on the combined card, filled from the newest copy to the
        // oldest. Those of the first card placed find no room.
        Place(Card(101, 1, C, D), Card(101, 1, B, B, B), Card(101, 1, A, A, A));
        Combine();

        Assert.Equal([A, A, A, B, B, B], Ids(Assert.Single(Camp.Chessmans).Data.EquipmentList));
        Assert.Equal([C, D], Ids(_depot));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    public void AnIdentityMayLowerTheCopiesNeededButNotBelowTwo(int copies, int starUps)
    {
        // The effect asks for a single copy, yet one alone must not star up; two do, where three
        // are needed otherwise.
        Identity(SharedIdentity).Effects = [Typed<IdentityEffectRes>(new IeChessmanAssembleModifyMeta { SourceNeedCnt = 1 })];
        Place([.. Enumerable.Range(0, copies).Select(_ => Card(101))]);

        Assert.Equal(starUps, Combine());
    }

    [Theory]
    [InlineData(IdentityState.InBattle, 2)]
    [InlineData(IdentityState.InHand, 2)]
    [InlineData(IdentityState.InBattle | IdentityState.InHand, 3)]
    public void EachKindCountsOnceWhereItsIdentityLooks(IdentityState where, int count)
    {
        // The board and the hand show two kinds each, but 106 is in both, so together they give
        // three and not four. The state is set before the cards are placed because placing them
        // brings the counts up to date.
        Identity(SharedIdentity).IdentityState = where;
        InHand(_match.First, 0, Card(106));
        InHand(_match.First, 1, Card(111));
        Place(Card(101), Card(101, 2), Card(106), Card(102));

        Assert.Equal(count, IdentityBattleData.Find(Camp.Identities, SharedIdentity).Count);
    }

    [Fact]
    public void ALaterPassSeesWhatAnEarlierOneChangedAndAnUncountedIdentityGoes()
    {
        Identity(RareIdentity).Effects = [Typed<IdentityEffectRes>(new IeChangeIdentityCountMeta { IdentityId = SharedIdentity, Val = 4 })];
        Identity(RareIdentity).Effects[0].Order = 2;
        ChessmanCardData helper = Card(102);
        Place(Card(106), helper);
        // Each entry gives the identity, its count and its number of effects. The helper's rare
        // identity raises the shared count to 4, and the shared level follows from that raised
        // count. Without the helper the count is back at 1, and the identities that nobody brings
        // any more leave the list.
        Assert.Equal([(SharedIdentity, 4, 1), (3u, 1, 0), (RareIdentity, 1, 1)], Levels());

        Area.RemoveChessman(1, helper);
        Assert.Equal([(SharedIdentity, 1, 0)], Levels());
    }

    [Fact]
    public void NewUnitsGetTheModesBuffsAlwaysAndTheirCampsOnlyDuringTheFight()
    {
        const uint ForCamp = 1, ForGuests = 2;
        BattleMetas records = BattleMetas.Instance;
        records.BuffList.AddRange([new() { ResId = ForCamp, Acts = [Level(0)] }, new() { ResId = ForGuests, Acts = [Level(0)] }]);
        BattleMetas.Use(records);
        Identity(SharedIdentity).Effects =
            [Typed<IdentityEffectRes>(new IeBattleBuffMeta { BuffTgt = IeBuffTargetType.SelfAllChessmanDynamic, BuffId = ForCamp })];
        _match.Context.ModeCfg.ChessmanInitBuffs =
            [new() { CampTrigger = TriggerCampType.EnemyChessman, EntityFlag = UnitTypeFlag.Chessman, BuffId = ForGuests }];
        Place(Card(106));
        (bool, bool) BuffsOfNewUnit(uint camp)
        {
            // The unit is made directly in the running fight, not placed as a card, and is
            // destroyed again so that it does not influence the next check.
            Entity unit = Area.EntityMgr.CreateEntity(new EntityCreateInfo { ResId = Id(103), CampId = camp, Pos = Vec(camp * 3, 4) });
            (bool, bool) buffs = (unit.Buff.HasBuff(ForCamp), unit.Buff.HasBuff(ForGuests));
            unit.DestroySelf();
            return buffs;
        }

        _match.RunTo(1, RoundPhase.Battle);
        Assert.Equal([(true, false), (false, true)], [BuffsOfNewUnit(1), BuffsOfNewUnit(2)]);
        _match.RunTo(2, RoundPhase.RoundStart);
        // The buff from the camp's identity ends with the fight, so a unit made in the next round
        // no longer gets it.
        Assert.Equal((false, false), BuffsOfNewUnit(1));
    }

    [Theory]
    [InlineData(true, true, 111u)]
    [InlineData(false, true, 101u)]
    [InlineData(true, false, 101u)]
    public void TheChangeModuleTakesCopiesOnlyForASwapThatHappens(bool inHand, bool hasRatio, uint expected)
    {
        var module = new BMAssembleChange();
        // With weight only at index 2 and a chance of 1, nothing is left to luck: a swap must lead
        // to the third tier.
        var thirdTier = new ChessmanQualityAssembleRatio { CardCntByQuality = [0, 0, Fix(1)] };
        module.Initialize(
            _match.Context, new BMAssembleChangeMeta { ChangeProb = Fix(1), ChessmanQualityToRatio = hasRatio ? [thirdTier] : [] });
        ChessmanCardData card = inHand ? InHand(_match.First, 0, Card(101, 2)) : Card(101, 2);
        // The counts are read after the card is made, so the differences come from the module
        // alone.
        int[] before = [.. _match.Context.CardPool.QualityCardPool.Select(tier => tier.LeftCnt)];
        List<ChessmanCardData> consumed = [];
        module.ModifyAssembleChessmanData(_match.First, ref card, ref consumed);

        Assert.Equal(Id(expected, 2), card.Res.EntityResId);
        // A two-star card stands for three copies, so a swap returns three to the first tier and
        // takes three from the third. Without a swap the pool must stay untouched.
        Assert.Equal(expected == 101 ? [0, 0, 0, 0, 0] : [3, 0, -3, 0, 0],
            _match.Context.CardPool.QualityCardPool.Zip(before, (tier, old) => tier.LeftCnt - old));
    }

    private static IdentityRes Identity(uint id) => BattleMetas.Instance.GetIdentityRes(id);

    private IEnumerable<(uint, int, int)> Levels() =>
        Camp.Identities.Select(identity => (identity.Res.ResId, identity.ActiveCount, identity.EffectNum));

    /// <summary>
    /// State and column must be set before AddChessmans, which places the units by them.
    /// </summary>
    private void Place(params ChessmanCardData[] cards)
    {
        foreach ((int x, ChessmanCardData card) in cards.Index())
        {
            (card.State, card.PosX) = (ChessmanCardState.InBattle, x);
        }

        Area.AddChessmans(1, cards);
    }

    private int Combine()
    {
        int starUps = 0;
        Area.TryAssembleChessman(1, _depot, (_, _) => starUps++);
        return starUps;
    }
}
