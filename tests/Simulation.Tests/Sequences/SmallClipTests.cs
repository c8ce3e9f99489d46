/*
 * Checks small clips that store facts, compare numbers, hold a temporary state, or restore and
 * remove units. Clips of one sequence communicate through the slots of its parameter block, so a
 * value must be stored before a later clip reads it. The outcome is read from those slots, from
 * marks that actions leave on Foe, or from the entity itself.
 */
using static Vexmoor.Simulation.FsParamIndex;

namespace Vexmoor.Simulation.Tests;

public sealed class SmallClipTests : EffectTest
{
    [Fact]
    public void FactsAboutEntitiesAreStored()
    {
        Board.Hit(null, Foe, 250);
        Entity trap = Board.Create(Vec(4, 1), TestBoard.OwnCamp);
        trap.DirectOwner = Hero;
        // The order matters: the last two clips read Foe from slot 3, which the search fills. The
        // resource id lands in slot 0, where trap stood, after the clips that start from trap have
        // run.
        uint id = Sequence(
            Clip(new FcGetOwnerMeta { StoreIndex = Param2 }),
            Clip(new FcSearchNearestUnitMeta { Radius = new(Fix(9)), StoreIndex = Param3 }),
            Clip(new FcGetEntityByResIdMeta { EntResId = new() { Id = trap.ResID }, StoreIndex = Param4 }),
            Clip(new FcGetEntityResIdMeta { Ent = Param3 }),
            Clip(new FcGetAttrValMeta { Ent = Param3, Attr = AttrType.Hp, ValueType = AttrValueType.Ratio, StoreIdx = Param1 }));
        FsParam param = Start(id, Block(trap)).Param;

        Assert.Equal([Hero, Foe, trap], Entities(param, 2, 3));
        // Foe has lost 250 of 1000 health, which leaves the ratio 0.75.
        Assert.Equal([Foe.ResID, Fix(0.75)], Longs(param, 0, 2));
    }

    [Fact]
    public void ComparisonsReadWhatEarlierClipsStored()
    {
        Run(
            Clip(new FcRecordTimeMeta { Total = true }, 150),
            Clip(new FcFixedNumberCompareMeta { Val2 = new(Fix(0.15)), Success = MarkAction(1) }, 150),
            Clip(new FcIntCompareMeta { Op = ComparisonOperator.Less, Val2 = new(150_000), Fail = MarkAction(10) }, 150),
            Clip(new FcCheckEntityStateMeta { Fail = MarkAction(100) }));
        Board.Step(2);
        // The marks 1, 10 and 100 occupy different digits, so 111 shows that the three actions ran
        // once each.
        Assert.Equal(111, Marks(Foe));
    }

    [Fact]
    public void WhatAClipHoldsGoesWithIt()
    {
        Entity fighter = Fighter(Sword());
        uint id = Sequence(
            Clip(new FcChangeWeaponMeta { WeaponResId = new() { Id = Sword() }, Create = true }, 0, 150),
            Clip(new FcHeightPosCtrlMeta { Curve = Ramp(0, 2) }, 0, 150),
            Clip(new FcEntityStateCtrlMeta { Ent = Param1 }, 0, 150));
        Start(id, Block(fighter, Foe));

        // At 75 of 150 ms the ramp from 0 to 2 stands at 1, the created weapon is in hand and Foe
        // is disabled. At 150 the clips end and take all of it back.
        Assert.Equal(
            [(1, Fix(1), false), (0, 0, true)],
            Trace(2, () => (fighter.WeaponCtrl.CurrentWeaponIndex, fighter.Trans.HeightPos, Foe.Enabled)));
    }

    [Fact]
    public void AUnitGoesBackToWhereAndHowItWas()
    {
        var health = new ResAttrRecorder { AttrTypes = [AttrType.Hp] };
        Entity unit = Board.Unit(3, 3, TestBoard.OwnCamp, null, health, new ResTransformRecorder());
        Board.Step(3);
        unit.Trans.Pos = Vec(7, 7);
        Board.Hit(null, unit, 300);
        Board.Step(3);
        // The unit has 225 ms of history before the change and 225 after it. Going back 300 from
        // 450 reaches 150, when it still stood on 3.3 with full health.
        Start(Sequence(Clip(new FcRevertAttrMeta { TimeMs = 300 }), Clip(new FcRevertTransformMeta { TimeMs = 300 })), Block(unit));
        Assert.Equal((1000, Vec(3.5, 3.5)), (Hp(unit), unit.Trans.Pos));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AUnitIsRemovedOrDiesTheOrdinaryWay(bool immediate)
    {
        Tick(new FcDestroyEntityMeta { Ent = Param1, Immediate = immediate }, Hero, Foe);
        // Immediate removal destroys Foe without killing it. The ordinary way leaves it dead but
        // not yet destroyed.
        Assert.Equal((immediate, immediate), (Foe.Destroyed, Foe.Unit.IsAlive));
    }
}
