/*
 * Every test builds a record that leads back to itself, or piles up work within one frame, and
 * then sets it off. AssertCutShort steps the board three more frames and expects a single logged
 * error. Two tests also check that a count stops at its published maximum. Circular records are
 * closed in two moves: the function object is created first, and the id it needs is filled in once
 * the record that contains it has been registered.
 */
namespace Vexmoor.Simulation.Tests;

/// <summary>Records that would never let a frame end. Each is cut short and reported in one line, however long the fight goes on.</summary>
public sealed class LimitTests : EffectTest
{
    [Fact]
    public void ABulletThatFiresItselfOnArrival()
    {
        var again = new FnCreateBulletMeta { BulletCount = 2 };
        // Each arrival fires two more bullets at the target, so their number doubles with every
        // generation.
        again.BulletResId = BulletId(new ResTraceBullet { MoveSpeed = Fix(5), HitFunctions = Functions(again) });
        Exec(again, Foe, Foe);
        AssertCutShort();
    }

    [Fact]
    public void AnAreaSkillThatSummonsIntoItsOwnArea()
    {
        // The summoned units appear inside the area being worked through, so the search would keep
        // finding new targets if nothing stopped it.
        Caster(
            SkillId(new SkillAreaFunctionMeta { Distance = Fix(9), Fn = Functions(new FnCreateEntityMeta { EntityResId = Hero.ResID }) }))
            .TryCastSkill();
        Assert.Equal(EntityManager.MaxEntities, Board.Area.UnitList.Count);
        Assert.Single(Board.TakeErrors());
    }

    [Fact]
    public void ATimerThatRestartsItself()
    {
        // Switching the timer off and on from its own clip starts it afresh, and the clip comes
        // round again.
        FunctionRes[] restart = Functions(
            new FnComCtrlMeta { ComType = nameof(ComTimer) }, new FnComCtrlMeta { ComType = nameof(ComTimer), State = true });
        Board.Create(Vec(0, 0), TestBoard.OwnCamp, new ResTimer { Clips = [new() { DelayMs = 75, Func = restart }] });
        AssertCutShort();
    }

    [Fact]
    public void AWeaponWhoseBuffHandsOverAnotherWeapon()
    {
        Entity fighter = Fighter(Sword(res => res.EquipBuff = Endless(new BaChangeWeaponMeta { WeaponId = Sword(), Create = true })));
        AssertCutShort();
        // Cutting the exchange short must not leave the fighter with a weapon that is only half
        // put on.
        Assert.True(fighter.WeaponCtrl.CurrentWeapon.IsEquipped);
    }

    [Fact]
    public void WeaponChangesThatPileUp()
    {
        Entity fighter = Fighter(Sword());
        // All 2000 changes are asked for before a single frame is stepped.
        for (int i = 0; i < 2000; i++)
        {
            Exec(new FnChangeWeaponMeta { Index = 0 }, target: fighter);
        }

        AssertCutShort();
    }

    [Fact]
    public void AListThatRunsItselfInEveryFrame()
    {
        var loop = new FnFilterMeta();
        // The list contains itself twice, so the runs double at each level. A limit on depth alone
        // would still allow an enormous number of them.
        loop.TFuncs = Functions(loop, loop);
        Board.Area.AddFrameUpdate(FrameUpdatePriority.Common, () => Exec(loop));
        AssertCutShort();
    }

    [Fact]
    public void ASkillThatGrantsItself()
    {
        var grant = new FnAddSkillMeta();
        // Every 75 ms the buff grants the skill twice, and the skill in turn carries this buff.
        uint buff =
            Board.Add(new BuffRes { EffectIntervalMs = 75, Acts = [Level(0, new BaFunctionMeta { Fn = Functions(grant, grant) })] });
        grant.SkillId = SkillId(new SkillBuffMeta { BuffId = buff });
        Entity owner = Caster(grant.SkillId).Entity;
        Board.Step(40);
        AssertCutShort();
        Assert.Equal(ComSkill.MaxSkills, owner.Skill.Skills.Count);
    }

    /// <summary>
    /// Stepping several frames first matters: a report repeated in each frame would make
    /// Assert.Single fail.
    /// </summary>
    private void AssertCutShort()
    {
        Board.Step(3);
        Assert.Contains("check the records", Assert.Single(Board.TakeErrors()));
    }
}
