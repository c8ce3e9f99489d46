/*
 * Checks how identities are counted from cards, which of their levels become active, and what an
 * active level does to damage and to the pieces on the board. Most tests build their records with
 * AtLeast, Card and Piece, and register them on the board of EffectTest; some pass cards straight
 * to IdentityBattleHelper, others put pieces on the board and read the result there. Records that
 * refer to another record by id are built after it.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class IdentityTests : EffectTest
{
    private uint _lastCard = 100;

    [Theory]
    [InlineData(-0.25, AttrParam.AddRatio1, new[] { 7, 6, 4, 4, 2, 1 })]
    [InlineData(-1, AttrParam.Add1, new[] { 9, 7, 5, 4, 2, 0 })]
    public void ThePlayersDamageIsChangedByARoundedAmount(double change, AttrParam how, int[] expected)
    {
        // The amount of the change is rounded, not the result, and halves go away from zero: a
        // quarter of 10 is 2.5, which takes 3 and leaves 7, and a quarter of 1 is 0.25, which
        // takes nothing.
        IdentityEffectRes level =
            Typed<IdentityEffectRes>(new IeChangeChessmanPlayerMeta { DecHpAttrParam = how, PlayerDecHpValue = Fix(change) });
        Assert.Equal(expected, ((int[])[10, 8, 6, 5, 3, 1]).Select(damage =>
        {
            level.EftInstance.ModifyPlayerDamage(1, level, ref damage);
            return damage;
        }));
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(5, 2, 6)]
    [InlineData(7, 3, 6)]
    public void DifferentPiecesReachLevelsAndCopiesCountOnce(int pieces, int levels, int next)
    {
        uint id = Board.Add(new IdentityRes { Effects = [AtLeast(2), AtLeast(4), AtLeast(6)] });
        List<ChessmanCardRes> cards = [.. Enumerable.Range(0, pieces).Select(_ => Card(id))];
        // The cards are passed twice to show that copies do not count: a single piece stays below
        // the first level of 2 and gives no active identity, hence the zeros. Five pieces reach
        // the levels 2 and 4 with 6 next; past the last level, the next number stays at 6.
        IdentityBattleData active = IdentityBattleHelper.GetActiveIdentitys([.. cards, .. cards]).SingleOrDefault();
        Assert.Equal((levels, next), (active?.EffectNum ?? 0, active?.NextEffectNum ?? 0));
    }

    [Theory]
    [InlineData(IdentityType.Race, false)]
    [InlineData(IdentityType.Profession, true)]
    public void ALonersLevelBearsNoOtherActiveRace(IdentityType other, bool active)
    {
        IdentityEffectRes alone = AtLeast(1);
        alone.NeedCondition = NeedCondition.NonOherEffectiveRace;
        uint loner = Board.Add(new IdentityRes { IdentityType = IdentityType.Race, Effects = [alone] });
        uint rival = Board.Add(new IdentityRes { IdentityType = other, Effects = [AtLeast(1)] });
        // Both identities have the one piece they need, so only the type of the rival decides
        // whether the loner's level holds.
        Assert.Equal(active, IdentityBattleData.Find(IdentityBattleHelper.GetActiveIdentitys([Card(rival), Card(loner)]), loner) != null);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void ACountingEffectMayActivateAnIdentityWithoutPieces(bool checkHas, int active)
    {
        // No card bears this identity, so its count of 1 can come only from the feeder. With the
        // check on, the feeder alone is active.
        uint fed = Board.Add(new IdentityRes { Effects = [AtLeast(1)] });
        var feed = new IeChangeIdentityCountMeta { IdentityId = fed, Val = 1, CheckHasIdentity = checkHas };
        uint feeder = Board.Add(new IdentityRes { Effects = [Typed<IdentityEffectRes>(feed)] });
        Assert.Equal(active, IdentityBattleHelper.GetActiveIdentitys([Card(feeder)]).Count);
    }

    [Theory]
    [InlineData(IeBuffTargetType.AllChessman, 3, 3, 0)]
    [InlineData(IeBuffTargetType.SelfAllChesssman, 3, 0, 0)]
    [InlineData(IeBuffTargetType.SelfRandomChessman, 1, 0, 1)]
    [InlineData(IeBuffTargetType.SelfChessmanWithThisIdentity, 2, 0, 0)]
    [InlineData(IeBuffTargetType.EnemyAllChessman, 0, 3, 0)]
    [InlineData(IeBuffTargetType.EnemyAllChessmanDynamic, 0, 1, 1)]
    [InlineData(IeBuffTargetType.EnemyRandomChessman, 0, 1, 1)]
    public void ASynergysBuffReachesItsTargets(IeBuffTargetType target, int own, int enemies, int draws)
    {
        IdentityEffectRes level = Typed<IdentityEffectRes>(new IeBattleBuffMeta { BuffTgt = target, BuffId = Endless(Root()) });
        uint id = Board.Add(new IdentityRes { Effects = [level] });
        foreach (uint camp in (uint[])[TestBoard.OwnCamp, TestBoard.EnemyCamp])
        {
            // Pieces 0 and 2 of each camp bear the identity and piece 1 does not, which is why the
            // target by identity gives 2 and not 3. Hero and Foe also stand on the board but were
            // not added as chessmen, and the expected counts leave them out.
            Board.Area.AddChessmans(camp, [Piece(Card(id), 0), Piece(Card(), 1), Piece(Card(id), 2)]);
        }

        int Rooted(uint camp) => Board.Area.UnitList.Count(unit => unit.Entity.CampId == camp && IsRooted(unit.Entity));

        // The buff is applied inside CountDraws, so this line has to come before the count of
        // rooted units.
        Assert.Equal(draws, Board.CountDraws(() => level.EftInstance.ApplyOnBattleStart(id, level, Board.Area, TestBoard.OwnCamp)));
        Assert.Equal((own, enemies), (Rooted(TestBoard.OwnCamp), Rooted(TestBoard.EnemyCamp)));
    }

    [Fact]
    public void ALevelOfAnAbsurdlyLatePassDoesNotHoldUpTheCount()
    {
        // Walking through the passes one by one up to this order would take over four billion
        // rounds.
        uint id = Board.Add(new IdentityRes { Effects = [new() { Order = uint.MaxValue }] });
        Board.Area.AddChessman(TestBoard.OwnCamp, Piece(Card(id), 0));
        Assert.Equal(1, Assert.Single(Board.Area.GetCampChessmanData(TestBoard.OwnCamp).Identities).Count);
    }

    private static IdentityEffectRes AtLeast(int count) => new() { CondOpt = ComparisonOperator.GreaterEqual, Num = count };

    private static ChessmanCardData Piece(ChessmanCardRes card, int x) =>
        new() { Res = card, State = ChessmanCardState.InBattle, PosX = x };

    /// <summary>
    /// Each call takes a new card id, so two cards made here are different pieces even with equal
    /// identities. The record must be added before the manager can look it up.
    /// </summary>
    private ChessmanCardRes Card(params uint[] identities) => ChessmanCardResManager.Instance.GetResByEntityId(Board.Add(new EntityRes
    {
        ResID = ChessmanCardRes.CardIdToEntityResId(++_lastCard, 1),
        ComMetas = Components(typeof(ComTransform), typeof(ComGridOccupy), new ResMetaChessmanUnit { Identities = identities }),
    }));
}
