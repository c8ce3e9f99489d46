/*
 * Buffs and effect sequences are applied to units, and the tests check both the change and its
 * undoing: a lent weapon, a replaced or altered skill, a switched component. Sword, Spell and
 * Caster build records and register them on the shared Board, which hands back the ids that buffs
 * and units refer to. A test then gives the buff, advances frames with Board.Step where time
 * matters, and removes the buff or lets it run out. Functions made with Mark leave a number on a
 * unit, and Marks reads the sum to show how often they ran.
 */
namespace Vexmoor.Simulation.Tests;

public sealed class OutfitActionTests : EffectTest
{
    [Fact]
    public void ABorrowedWeaponGoesBackAfterItsAttacks()
    {
        uint own = Sword(0);
        Entity fighter = Board.Unit(4, 1, TestBoard.OwnCamp, null, new ResMetaWeaponCtrl { WeaponList = [own] });
        fighter.Unit.AiEnable = true;
        Give(Foe, Endless(new BaBeAttackModifyMeta { AtkRatio = Fix(-1) }));
        Give(fighter, Endless(new BaChangeWeaponMeta { WeaponId = Sword(1), Create = true, AttackCnt = 3 }));

        Board.Step(150);

        // The fighter's own sword marks 0 and the lent one marks 1, so a total of 3 means three
        // attacks with the lent weapon before the own one returned.
        Assert.Equal((3, own), (Marks(Foe), fighter.WeaponCtrl.CurrentWeapon.ResId));
        Give(fighter, Endless(new BaWeaponStartAttackTriggerMeta { Fns = Mark(10), Cnt = 2 }));
        Board.Step(100);
        // Own attacks add nothing, so 23 is the earlier 3 plus two triggers of 10; Cnt = 2 stops
        // the trigger however many attacks follow.
        Assert.Equal(23, Marks(Foe));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, false)]
    public void AReplacedSkillComesBackAndAMissingOneReplacesNothing(bool create, bool exists)
    {
        Entity caster = Caster(out Skill own);
        // No record is registered under 777, so this case asks for a skill that cannot be found,
        // and the slot must keep its own.
        uint other = exists ? Spell() : 777;
        uint id = Endless(new BaSkillReplaceMeta { Slot = own.SlotIdx, SkillId = other, CreateSkill = create });
        int slot = own.SlotIdx;

        Give(caster, id);
        Assert.Equal(exists ? other : own.Res.ResId, caster.Skill.GetSkillBySlot(slot).Res.ResId);
        caster.Buff.RemoveBuff(id);

        // Identity is checked, not just the id: the slot must hold the earlier Skill object again,
        // and the list must not keep the temporary one.
        Assert.Same(own, caster.Skill.GetSkillBySlot(slot));
        Assert.Single(caster.Skill.Skills);
    }

    [Fact]
    public void ASkillIsChangedAndWatchedWhileTheBuffLasts()
    {
        Entity caster = Caster(out Skill skill);
        SkillAttrModifyInfo farther = new() { Attr = SkillAttrType.CastDistance, Mt = SkillAttrModifyType.Add1, ChgVal = Fix(2) };
        uint id =
            Endless(new BaSkillModifyMeta { SkillId = skill.Res.ResId, Modifies = [farther] }, new BaSkillTriggerMeta { Fn = Mark() });
        Give(caster, id);
        Assert.True(skill.TryCastSkill());
        // Spell sets no cast distance, so the 2 comes from the modifier alone, and the single mark
        // from the one cast.
        Assert.Equal((Fix(2), 1), (skill.CastDistance, Marks(caster)));

        caster.Buff.RemoveBuff(id);

        Assert.Equal(0, skill.CastDistance);
    }

    [Fact]
    public void ASequenceCanStartItsSkillsCooldownAndPlayOn()
    {
        uint sequence = Sequence(Clip(typeof(FcSkillCooldown), 75), Clip(new FcExecFunctionMeta { Target = 0, Fns = Mark() }, 300));
        Entity caster = Caster(out Skill skill, sequence);
        skill.TryCastSkill();
        Board.Step();
        Assert.Equal(SkillState.Cooldown, skill.State);
        // One step has passed already, so the clip set for 300 ms marks 225 ms later; the cooldown
        // that began at 75 ms must not cut the sequence off.
        Assert.Equal([225], MarkTimes(caster, 5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AComponentIsSwitchedForAWhileAndEnablingNeverDisables(bool state)
    {
        uint id = Endless(new BaComCtrlMeta { ComType = nameof(ComPhysics2D), State = state });
        Give(Hero, id);
        FunctionSeq sequence =
            Run(Clip(new FcComCtrlMeta { Ent = FsParamIndex.Param1, ComType = nameof(ComPhysics2D), Enable = state }, 0, -1));
        // Hero is switched by the buff and Foe by the sequence clip, so one comparison covers both
        // ways.
        Assert.Equal((state, state), (Hero.Physics2D.Enabled, Foe.Physics2D.Enabled));

        Hero.Buff.RemoveBuff(id);
        sequence.Stop();

        // With state true the component was on beforehand, and ending the effect must not turn it
        // off.
        Assert.Equal((true, true), (Hero.Physics2D.Enabled, Foe.Physics2D.Enabled));
    }

    private uint Sword(int marks)
    {
        var trick = new WeaponMeleeTrickInfo { AtkTimeRatio = Fix(0.5), AtkFuncs = Mark(marks) };
        return Board.Add(Typed<WeaponRes>(new WeaponMeleeMeta { Tricks = [trick] }));
    }

    /// <summary>
    /// A sequence of 0 means none was given, and an empty one is made instead. The cost of 0 lets a
    /// unit without mana cast.
    /// </summary>
    private uint Spell(uint sequence = 0)
    {
        SkillRes res = Typed<SkillRes>(new SkillFunctionSeqMeta { FcId = sequence == 0 ? Sequence() : sequence });
        res.MpCost = 0;
        res.CdMs = 3000;
        return Board.Add(res);
    }

    private Entity Caster(out Skill skill, uint sequence = 0)
    {
        Entity caster = Board.Unit(2, 2, TestBoard.OwnCamp, null, new SkillResMeta { ActiveSkills = [Spell(sequence)] });
        Board.Step(2);
        skill = caster.Skill.Skills[0];
        return caster;
    }
}
