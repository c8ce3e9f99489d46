/*
 * Checks clips that change health, attributes, buffs and abnormities or summon entities. Hero and
 * Foe start with 1000 health and 100 attack and fill slots 0 and 1 of the default block. Tests run
 * a clip for one tick or over several 75 ms frames and compare the entities with worked-out
 * values. Lasting changes must be taken back when their clip ends or its sequence stops.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class LifeAndStatusClipTests : EffectTest
{
    /// <summary>
    /// The targets are slots 1 to 3: null, Foe and unset. Each keeps its place in slots 10 to 12,
    /// so a missing target stores 0 and does not move the others up. Hero falls to 500 and regains
    /// half of 120.
    /// </summary>
    [Fact]
    public void DamageIsStoredForEveryTargetAndFeedsTheAttacker()
    {
        Board.Hit(Foe, Hero, 500);
        var hit =
            new FcDamageMeta { Cnt = new(3), Value = new(Fix(120)), HpStealRatio = new(Fix(0.5)), DmgStoreIdx = FsParamIndex.Param10 };
        Assert.Equal([0, Fix(120), 0], Longs(Tick(hit, Hero, null, Foe), 10, 3));
        Assert.Equal((560, 880), (Hp(Hero), Hp(Foe)));
    }

    /// <summary>
    /// Hero has 300 attack and Foe 100. Slot 1 is the target's own slot, so Foe's 100 counts; slot
    /// 2 also holds Foe but is another slot, so Hero's 300 counts. Invalid leaves the bare amount
    /// of 1.
    /// </summary>
    [Theory]
    [InlineData(FsParamIndex.Param1, 900)]
    [InlineData(FsParamIndex.Param2, 700)]
    [InlineData(FsParamIndex.Invalid, 999)]
    public void AnAmountScalesWithTheTargetOrElseWithTheSource(FsParamIndex attrSource, double hpLeft)
    {
        Give(Hero, Endless(PlusAttack(200)));
        Tick(new FcReduceHpMeta { Value = new(Fix(1)), AttrSource = attrSource, AttrType = AttrType.AttackPoint }, Hero, Foe, Foe);
        Assert.Equal(hpLeft, Hp(Foe));
    }

    /// <summary>
    /// Foe is not in Hero's camp, so the second entry takes 100 and the third is not applied. Both
    /// recoveries count: 900 + 10 + 20 = 930. The last one stores what was really healed, 70 of the
    /// 500 offered.
    /// </summary>
    [Fact]
    public void TheFirstMatchingEntryHurtsButAllMatchingEntriesHeal()
    {
        TargetFilterRes[] friends = Filters(new TfCampMeta { Camp = CampType.SelfCamp });
        FcConditionDamageItem[] hits =
            [new() { Filter = friends, Value = new(Fix(1)) }, new() { Value = new(Fix(100)) }, new() { Value = new(Fix(5)) }];
        Tick(new FcConditionDamageMeta { Items = hits }, Hero, Foe);
        Tick(new FcConditionRecoverMeta { Items = [new() { Value = new(Fix(10)) }, new() { Value = new(Fix(20)) }] }, Hero, Foe);
        Assert.Equal(930, Hp(Foe));
        Assert.Equal(Fix(70), Tick(new FcRecoverMeta { Value = new(Fix(500)), ValStoreIdx = 0 }, Hero, Foe).GetLong(0));
    }

    [Fact]
    public void ChangesAreTakenBackFromTheEntityThatGotThemWhenTheSlotIsRewritten()
    {
        const FsParamIndex Slot = FsParamIndex.Param1;
        object[] changes =
        [
            new FcAbnormityMeta { OwnerIndex = Slot, Abnormities = [EntityAbnormityType.ForbidMove] },
            new FcChangeAttrMeta { OwnerIndex = Slot, AttrType = AttrType.AttackPoint, Val = new(Fix(10)) },
            new FcAddBuffMeta { BuffResId = Endless(PlusAttack(1)) },
            new FcForbidBuffActionFlagMeta { OwnerIndex = Slot },
            new FcIgnoreBuffMeta { Target = Slot },
            new FcBeAttackModifyMeta { Ent = Slot },
            new FcAttackModifyMeta { Ent = Slot },
            new FcMoveToTargetMeta { Ent = Slot },
        ];
        FunctionSeq sequence = Run([.. changes.Select(meta => Clip(meta, 0, -1))]);
        Assert.Equal((111, true, Fix(2), Fix(2)), (Attack(Foe), IsRooted(Foe), Board.Hit(Hero, Foe, 1), Board.Hit(Foe, Hero, 1)));

        // With the slots swapped, a clip that looked its entity up again on stopping would take
        // the change from Hero. That would push Hero below its starting values and leave Foe
        // changed, so both are checked.
        sequence.Param.SetEntity(0, Foe);
        sequence.Param.SetEntity(1, Hero);
        sequence.Stop();

        Assert.All([Hero, Foe], entity =>
        {
            Assert.Equal((100, Fix(1)), (Attack(entity), Board.Hit(entity, entity, 1)));
            Assert.Equal((0, 0),
                (entity.Abnormity.Get(EntityAbnormityType.ForbidMove), entity.Abnormity.Get(EntityAbnormityType.PauseMove)));
            Assert.True(entity.Buff.BuffFilter.IsEmpty && entity.Buff.ForbidActionFlag == 0);
        });
    }

    [Fact]
    public void AnAttributeFollowsItsCurveAndEndsAsItWas()
    {
        Run(Clip(new FcChangeAttrCurveMeta { AttrType = AttrType.AttackPoint, Curve = Ramp(0, 1), End = new(Fix(40)) }, 0, 300));
        // Each frame is a quarter of 300 ms and adds 10. The fourth ends the clip, so the reading
        // is 100 again and never 140.
        Assert.Equal([110, 120, 130, 100], Trace(4, () => Attack(Hero)));
    }

    [Fact]
    public void AnAuraRenewsItsBuffEverySecondFrameWhileItsSourceLives()
    {
        Entity far = Board.Unit(7, 7, TestBoard.EnemyCamp);
        // The mark is set when the 75 ms buff stops, so marks 150 ms apart show a renewal every
        // second frame.
        uint buff = Board.Add(new BuffRes { Acts = [Level(75, new BaFunctionMeta { Stop = true, Fn = Mark() })] });
        Run(Clip(new FcAurasMeta { BuffResId = buff, Camp = CampCheckType.EnemyCamp }, 0, -1));
        Assert.Equal([225, 375], MarkTimes(Foe, 5));

        Hero.Unit.GoDie(DeathReason.Logic, null);

        Assert.Empty(MarkTimes(Foe, 5));
        Assert.Equal((0, 0), (Marks(Hero), Marks(far)));
    }

    [Fact]
    public void SummonsStandWhereTheSlotsSayAndEndWithTheirClip()
    {
        uint marker = Board.Add(new EntityRes { ComMetas = Components(typeof(ComTransform)) });
        var units = new FcCreateEntityMeta { EntResId = new() { Id = Foe.ResID }, Cnt = new(2), StoreIndex = FsParamIndex.Param5 };
        var things = new FcCreateEntityMeta { EntResId = new() { Id = marker }, StoreIndex = FsParamIndex.Param7 };
        Entity[] made = Entities(Run(Clip(units, 0, 150), Clip(things, 0, 150)).Param, 5, 3);
        Assert.Equal([Hero.Trans.Pos, Foe.Trans.Pos, Hero.Trans.Pos], made.Select(entity => entity.Trans.Pos));
        Assert.All(made, entity => Assert.Equal((Hero, Hero.CampId), (entity.DirectOwner, entity.CampId)));

        Board.Step(2);

        // Two steps end the 150 ms clips. Summoned units die, while the marker, which has no unit
        // component, is destroyed.
        Assert.Equal((false, false, true), (made[0].Unit.IsAlive, made[1].Unit.IsAlive, made[2].Destroyed));
    }
}
