/*
 * Checks filters, which accept or reject a target, and sorters, which turn a target into a number
 * to rank it by. Filters and Typed wrap the metas in resource records, which TargetFilter.Check
 * and GetSortKey then apply, mostly with Hero as the executer and Foe or a board cell as the
 * target. Setting a filter record's True to false inverts its answer. Sort keys are fixed-point
 * longs, so expected keys go through Fix.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>The hero on 1.1 faces the foe on 5.1, which has 600 of 1000 health.</summary>
public sealed class FilterAndSorterTests : EffectTest
{
    public FilterAndSorterTests() => Board.Hit(null, Foe, 400);

    /// <summary>
    /// Several rows pin down limits. Foe's life time of 150 ms passes 149 but not 150, a health
    /// share of 0.6 does not pass TfHpRatio at 0.6, and a distance of 4 fails against 4. TfAll
    /// without entries passes, whereas TfAny with an empty list rejects.
    /// </summary>
    [Fact]
    public void FiltersOfStateAnswerAndCanBeTurnedRound()
    {
        // The buff roots Foe and comes from Hero; the rows about ForbidMove, MoveLimit and the
        // buff's source rest on it.
        uint buff = Endless(Root());
        Give(Foe, buff, Hero);
        (object Filter, bool Passes)[] cases =
        [
            (new TfAbnormityMeta { Type = EntityAbnormityType.ForbidMove }, true),
            (new TfAllMeta(), true),
            (new TfAnyMeta { Res = [] }, false),
            (new TfAnyMeta { Res = Filters(typeof(TfEntityEqual), new TfAliveMeta()) }, true),
            (new TfAttrCmpMeta { Attr = AttrType.Hp, CmpEnt = EntitySelection.Executer }, true),
            (new TfAttrCmpMeta { Attr = AttrType.Hp, Ratio = true, Co = ComparisonOperator.Equal, Val = Fix(0.6) }, true),
            (new TfBuffMeta { BuffId = buff, Src = EntitySelection.Executer }, true),
            (new TfBuffMeta { BuffId = buff, Src = EntitySelection.Target }, false),
            (new TfBuffActionFlagMeta { Flag = BuffActionFlag.MoveLimit }, true),
            (new TfBuffActionFlagMeta { Flag = BuffActionFlag.SlowDown }, false),
            (new TfCampMeta { Camp = CampType.SelfCamp }, false),
            (new TfCampIdMeta { CampId = TestBoard.EnemyCamp }, true),
            (new TfComCheckMeta(), true),
            (new TfComCheckMeta { ComType = nameof(ComSkill) }, false),
            (new TfHpRatioMeta { Val = Fix(0.6) }, false),
            (new TfLifeTimeMeta { TimeMs = 149 }, true),
            (new TfLifeTimeMeta { TimeMs = 150 }, false),
            (new TfOwnerMeta { Child = EntitySelection.Executer }, false),
            (new TfResIdMeta { ResId = [Foe.ResID] }, true),
            (new TfUnitTypeMeta { Type = UnitTypeFlag.SummonMonster }, false),
            (new TfDistanceMeta { CmpVal = Fix(4) }, false),
            (new TfFaceToEntityMeta(), true),
            (new TfFaceToEntityMeta { Src = EntitySelection.Target, Tgt = EntitySelection.Executer }, false),
            (new TfContactMeta(), false),
            (new TfContactMeta { Ent2 = EntitySelection.Executer }, true),
            (new TfPhysicsMaskMeta { Mask = PhysicsLayer.Bullet }, false),
            (new TfFindGridBehindEnemyMeta(), true),
        ];

        Assert.All(cases, entry =>
        {
            TargetFilterRes[] filter = Filters(entry.Filter);
            Assert.Equal(entry.Passes, TargetFilter.Check(filter, Board.Area, Hero, Foe));
            // The same record is inverted and must now give the opposite answer, so a row that
            // fails for the wrong reason does not slip through.
            filter[0].True = false;
            Assert.NotEqual(entry.Passes, TargetFilter.Check(filter, Board.Area, Hero, Foe));
        });
    }

    [Fact]
    public void AWrongRecordRejectsEvenWhenTurnedRound()
    {
        TargetFilterRes[] filter = Filters(new TfAliveMeta());
        (filter[0].Meta, filter[0].True) = (new TfCampMeta(), false);
        // The record was made for TfAlive but now carries a camp meta. The mismatch has to reject
        // before True is applied, because inverting that failure would let the target pass.
        Assert.False(TargetFilter.Check(filter, Board.Area, Hero, Foe));
    }

    [Fact]
    public void CellsAreJudgedByOccupantAndReach()
    {
        // Foe stands on 5.1. The other two cells are empty, one in Foe's row and one a row above
        // it.
        Entity[] cells = [Board.Cell(5, 1), Board.Cell(3, 1), Board.Cell(3, 2)];
        Assert.Equal([false, true, true], cells.Select(cell => Passes(new TfGridEmptyMeta(), cell)));
        Assert.Equal([true, false, false], cells.Select(cell => Passes(new TfGridEntityFilterMeta { Filter = Foes() }, cell)));
        Assert.Equal([true, true, false], cells.Select(cell => Passes(new TfFindAttackTargetMeta(), cell)));
        // The state check takes an empty cell for alive, but TfAlive rejects it.
        Assert.Equal(
            (true, false), (Passes(new TfEntityStateMeta { Type = EntityCheckType.Alive }, cells[1]), Passes(new TfAliveMeta(), cells[1])));
    }

    /// <summary>
    /// Hero on 1.1 faces +x, towards Foe. Angle is the full width, 45 degrees to either side: 3.2
    /// lies about 27 degrees off and is inside, 2.3 lies about 63 degrees off and is outside. A
    /// DirAngle of 90 turns the sector to -y, where 1.0 lies, and -90 turns it to +y.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 2, true)]
    [InlineData(0, 2, 3, false)]
    [InlineData(90, 1, 0, true)]
    [InlineData(90, 1, 2, false)]
    [InlineData(-90, 1, 2, true)]
    public void ASectorTurnsClockwiseFromTheFacing(int degrees, int x, int y, bool inside)
    {
        var sector = new TfRelativePositionMeta { DirAngle = FixedMath.FixDeg2Rad(Fix(degrees)), Angle = FixedMath.PiOver2 };
        Assert.Equal(inside, Passes(sector, Board.Cell(x, y)));
    }

    [Fact]
    public void ARayInsideARaysFilterDoesNotDisturbIt()
    {
        var nested = new TfRayTestMeta { End = EntitySelection.Target, Mask = PhysicsLayer.Unit, Filter = Foes() };
        // The nested ray is cast while the bodies that the outer ray met are still being judged.
        // Towards 7.1 the unit on 3.1 fails, and Foe on 5.1 must still be found after it; towards
        // 3.1 there is no foe to find.
        var outer = new TfRayTestMeta { End = EntitySelection.Target, Mask = PhysicsLayer.Unit, Filter = Filters(nested) };
        Board.Unit(3, 1);
        Board.Step(2);

        Assert.Equal((true, false), (Passes(outer, Board.Cell(7, 1)), Passes(outer, Board.Cell(3, 1))));
    }

    [Fact]
    public void SkillEntitiesAreCountedInTheSharedGroupUnlessAllAreAskedFor()
    {
        SkillEntityRes[] pet = [new() { ResId = EntityId() }];
        // This skill's flag puts its pet into the shared group. The second skill lacks the flag,
        // so its pet is counted apart: 1 by default, 2 with OnlyDefault off.
        Entity owner = Caster(SkillId(typeof(SkillEmpty), res => (res.Ents, res.Flag) = (pet, SkillFlag.SharedEntityGroup))).Entity;
        uint own = SkillId(typeof(SkillEmpty), res => res.Ents = pet);
        owner.Skill.AddSkill(own, true);
        // The target can be null because these filters look at the executer's skill entities.
        bool Check(object filter) => TargetFilter.Check(Filters(filter), Board.Area, owner, null);

        Assert.True(Check(new TfSkillEntityCountMeta { Co = ComparisonOperator.Equal, Val = 1 }));
        Assert.True(Check(new TfSkillEntityCountMeta { Co = ComparisonOperator.Equal, Val = 2, OnlyDefault = false }));
        // Empties the shared group. The pet of the second skill stays, so asking by its skill id
        // still succeeds.
        owner.Skill.EntityGroup.EnsureMaxCount(0, null);
        Assert.Equal((false, true), (Check(new TfSkillEntityMeta()), Check(new TfSkillEntityMeta { SkillId = own })));
    }

    /// <summary>
    /// Foe is 4 cells from Hero and has 600 of 1000 health, which gives 4 squared = 16, a share of
    /// 0.6 and a loss of 400.
    /// </summary>
    [Theory]
    [InlineData(typeof(TsDistance), 4)]
    [InlineData(typeof(TsSqrDistance), 16)]
    [InlineData(typeof(TsGridDistance), 4)]
    [InlineData(typeof(TsCurHp), 600)]
    [InlineData(typeof(TsCurHpRatio), 0.6)]
    [InlineData(typeof(TsLostHp), 400)]
    [InlineData(typeof(TsMaxHp), 1000)]
    [InlineData(typeof(TsChessmanPrice), 1)]
    public void ASorterMeasuresItsTarget(Type sorter, double key) => Assert.Equal(Fix(key), Key(sorter, Foe));

    [Theory]
    [InlineData(MultipleSortType.Sum, 5)]
    [InlineData(MultipleSortType.Mul, 6)]
    [InlineData(MultipleSortType.Max, 3)]
    [InlineData(MultipleSortType.Min, 2)]
    public void WeightedKeysAreCombined(MultipleSortType type, double key)
    {
        // The first term is the distance 4 times 0.5 = 2; the second has no sorter and contributes
        // its base of 3. Hence 2 + 3 = 5, 2 * 3 = 6, and 3 and 2 for Max and Min.
        TargetSorterWeightRes[] terms = [Typed<TargetSorterWeightRes>(typeof(TsDistance)), new() { WBase = Fix(3) }];
        terms[0].WMul = Fix(0.5);
        Assert.Equal(Fix(key), Key(new TsMultipeSorterMeta { SortType = type, Sorters = terms }, Foe));
    }

    [Fact]
    public void ARayMeasuresToTheBodyThatStopsIt()
    {
        var ray = new TsRayCastDistanceMeta { Mask = PhysicsLayer.Unit, Cct = CampCheckType.EnemyCamp };
        // The ray stops at the edge of Foe's body, hence 4 minus the radius. Towards 1.7 it meets
        // no foe, and the key is the lowest long, below any measured distance.
        Assert.Equal((Fix(4) - Foe.Physics2D.Radius, long.MinValue), (Key(ray, Board.Cell(7, 1)), Key(ray, Board.Cell(1, 7))));
    }

    private bool Passes(object filter, Entity target) => TargetFilter.Check(Filters(filter), Board.Area, Hero, target);

    private long Key(object sorter, Entity target) => Typed<TargetSorterRes>(sorter).GetSortKey(Hero, target);
}
