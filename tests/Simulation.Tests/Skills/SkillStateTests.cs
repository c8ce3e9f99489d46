/*
 * Follows a skill through its states: charging, ready, winding up, in use and removed, and also
 * its place in the slots of its ComSkill. Most tests build a skill from Marking, whose effect can
 * be counted with Marks, and adjust its resource in the callback given to SkillId. Abnormities put
 * on the caster then block or break the cast. Times are multiples of the 75 ms update or
 * deliberately fall between two.
 */
using static Vexmoor.Simulation.EntityAbnormityType;

namespace Vexmoor.Simulation.Tests;

public sealed class SkillStateTests : EffectTest
{
    /// <summary>
    /// Builds a new meta at each use, so tests that register several skills do not share one
    /// instance.
    /// </summary>
    private static SkillFunctionMeta Marking => new() { Fn = Mark() };

    /// <summary>
    /// The surplus is in millionths of a charge. For 5000 ms at 0.7 an update adds 75 / 3500, cut
    /// to 21,428; 47 updates make 1,007,116, which gives one charge and leaves 7,116. A cooldown of
    /// 0 is ready after the first update with nothing over.
    /// </summary>
    [Theory]
    [InlineData(1000, 1.0, 14, 50_000)]
    [InlineData(1000, 0.8, 11, 31_250)]
    [InlineData(5000, 0.7, 47, 7_116)]
    [InlineData(0, 1.0, 1, 0)]
    public void ACooldownEndsInAnExactUpdate(int cdMs, double ratio, int updates, long leftOver)
    {
        Skill skill = Caster(SkillId(Marking, res => (res.CdMs, res.Flag) = (cdMs, SkillFlag.InitCd)));
        skill.Entity.Attr.InitAttrAttr(AttrType.SkillCDRatio, Fix(ratio));

        // IndexOf counts from 0, so the 14th update is index 13. A skill that never gets ready
        // gives -1, which no row expects.
        Assert.Equal(updates - 1, Array.IndexOf(Trace(50, () => skill.State), SkillState.Ready));
        Assert.Equal((1, leftOver), (skill.CurStoreCount, skill.StoreRatio));
    }

    /// <summary>
    /// 7500 of 3000 ms is worth 2.5 charges. One is given at once and 1.5 stays in StoreRatio; the
    /// next update turns another whole one into a charge. That is why the skill is still Ready
    /// after a cast.
    /// </summary>
    [Fact]
    public void AShortenedCooldownGivesOneChargeAtATime()
    {
        Skill skill = Caster(SkillId(Marking, res => (res.CdMs, res.MaxStoreCount, res.Flag) = (3000, 3, SkillFlag.InitCd)));
        Assert.Equal((3000, 3000), (skill.TotalCdTimeMs, skill.CdLeftTimeMs));

        skill.ReduceCd(7500);
        Assert.Equal((1, Fix(1.5), 0), (skill.CurStoreCount, skill.StoreRatio, skill.CdLeftTimeMs));
        Board.Step();
        Assert.True(skill.TryCastSkill());
        Assert.Equal([SkillState.Ready], Trace(1, () => skill.State));
    }

    /// <summary>
    /// The two narrow bans each stop one source, ForbidSkill stops unit and equipment skills but
    /// not Other, and NoForbidden lifts it. PauseSkill is separate: it stops even Other with
    /// NoForbidden, and yields to NoPause.
    /// </summary>
    [Theory]
    [InlineData(SkillSource.Unit, ForbidOnlySkill, (SkillFlag)0, false)]
    [InlineData(SkillSource.Unit, ForbidOnlyEquipemt, (SkillFlag)0, true)]
    [InlineData(SkillSource.Unit, ForbidSkill, SkillFlag.NoForbidden, true)]
    [InlineData(SkillSource.Equipment, ForbidOnlySkill, (SkillFlag)0, true)]
    [InlineData(SkillSource.Equipment, ForbidOnlyEquipemt, (SkillFlag)0, false)]
    [InlineData(SkillSource.Equipment, ForbidSkill, (SkillFlag)0, false)]
    [InlineData(SkillSource.Other, ForbidSkill, (SkillFlag)0, true)]
    [InlineData(SkillSource.Other, PauseSkill, SkillFlag.NoForbidden, false)]
    [InlineData(SkillSource.Unit, PauseSkill, SkillFlag.NoPause, true)]
    public void WhatStopsACastDependsOnItsSource(SkillSource source, EntityAbnormityType status, SkillFlag flag, bool casts)
    {
        Skill skill = Caster(SkillId(Marking, res => (res.SkillSrc, res.Flag) = (source, flag)));
        skill.Entity.Abnormity.Add(status);
        Assert.Equal(casts, skill.TryCastSkill());
    }

    /// <summary>
    /// The 150 ms wind-up ends in the second update, which both takes the 60 mana and runs the
    /// effect. The pause after the cast counts that update too: 225 ms covers the second, third and
    /// fourth, so the last reading finds the mask clear.
    /// </summary>
    [Fact]
    public void ManaIsNeededFirstAndPaidAfterTheWindUpAndBothPausesEnd()
    {
        Skill skill = Caster(SkillId(Marking, res => (res.MpCost, res.PreCastTimeMs, res.PostCastTimeMs) = (Fix(60), 150, 225)));
        Entity caster = skill.Entity;
        Assert.False(skill.TryCastSkill());

        caster.Attr.InitAttrAttr(AttrType.Mp, Fix(70));
        Assert.True(skill.TryCastSkill());
        Assert.Equal(
            [(70, 0, true), (10, 1, true), (10, 1, true), (10, 1, false)],
            Trace(4, () => ((int)Value(caster, AttrType.Mp), Marks(caster), caster.Abnormity.Mask != 0)));
    }

    /// <summary>
    /// NoForbidden lets a cast start under a ban, but it does not protect the wind-up. The charge
    /// is kept, and the pause on movement is lifted.
    /// </summary>
    [Fact]
    public void ASilenceBreaksTheWindUpWithoutCost()
    {
        Skill skill = Caster(SkillId(Marking, res => (res.PreCastTimeMs, res.Flag) = (150, SkillFlag.NoForbidden)));
        skill.TryCastSkill();
        skill.Entity.Abnormity.Add(ForbidOnlySkill);
        Board.Step(3);
        Assert.Equal((SkillState.Ready, 1, 0), (skill.State, skill.CurStoreCount, Marks(skill.Entity)));
        Assert.False(skill.Entity.Abnormity.Check(PauseMove));
    }

    /// <summary>
    /// Without flags the skill hits its first target even though it can no longer be selected.
    /// CheckTarget drops it, and ReselectTargetOnInvalid, added to CheckTarget, asks the finder
    /// again and gets the other enemy.
    /// </summary>
    [Theory]
    [InlineData((SkillPreCastFlag)0, 1, 0)]
    [InlineData(SkillPreCastFlag.CheckTarget, 0, 0)]
    [InlineData(SkillPreCastFlag.CheckTarget | SkillPreCastFlag.ReselectTargetOnInvalid, 0, 1)]
    public void ATargetThatHidesDuringTheWindUpIsKeptDroppedOrReplaced(SkillPreCastFlag flag, int first, int second)
    {
        Entity other = Board.Unit(7, 7, TestBoard.EnemyCamp);
        SkillTargetFinderRes finder = Typed<SkillTargetFinderRes>(new StfNearestUnitMeta { Filter = Foes() });
        Caster(SkillId(Marking, res => (res.PreCastTimeMs, res.PreCastFlag, res.Finder) = (150, flag, finder))).TryCastSkill();
        Foe.Abnormity.Add(ForbidSkillSelection);
        Board.Step(2);
        Assert.Equal((first, second), (Marks(Foe), Marks(other)));
    }

    /// <summary>
    /// Twice 3 comes out just under 6 and is cut to 5. Passing true takes the factor off again, and
    /// 2 + 1 = 3 shows that no loss stays behind in the base or the added part.
    /// </summary>
    [Fact]
    public void FactorsLoseALittleButComeOffExactly()
    {
        Skill skill = Caster(SkillId(new SkillFunctionSeqMeta { CastCnt = 2 }));
        skill.ChangeAttr(SkillAttrType.CastCount, SkillAttrModifyType.Mul1, Fix(3), false);
        Assert.Equal(5, skill.CastCount);

        skill.ChangeAttr(SkillAttrType.CastCount, SkillAttrModifyType.Add1, 1, false);
        skill.ChangeAttr(SkillAttrType.CastCount, SkillAttrModifyType.Mul1, Fix(3), true);
        Assert.Equal(3, skill.CastCount);
    }

    [Fact]
    public void ReplacementsLieByPriorityAndTheNewestOfEqualsOnTop()
    {
        Skill a = Caster(SkillId(Marking));
        ComSkill skills = a.Entity.Skill;
        Skill b = Added();
        Skill c = Added();
        Skill d = Added();
        List<Skill> shown = [];
        // Records just the changes of the skill on top, so putting d under the others leaves no
        // entry.
        skills.Slots[0].SkillChangeCallback += shown.Add;

        (Skill Skill, int Priority)[] steps = [(b, 10), (c, 10), (d, 5)];
        Array.ForEach(steps, step => skills.ReplaceSkill(0, step.Skill, step.Priority));
        // Takes off c, b and d in that order: b shows again, then d, and finally the slot's own
        // skill a. Each is found by resource id and priority together.
        Array.ForEach([1, 0, 2], i => skills.RevertSkill(0, steps[i].Skill.Res.ResId, steps[i].Priority));
        Assert.Equal([b, c, b, d, a], shown);

        Skill Added() => skills.AddSkill(SkillId(Marking), true);
    }

    [Fact]
    public void OnlyActiveSkillsGetExtraSlotsAndAChangedSkillInheritsSlotAndCharge()
    {
        Skill old = Caster(SkillId(Marking, res => res.IconId = 7));
        ComSkill skills = old.Entity.Skill;
        object[] kinds = [Marking, typeof(SkillEmpty), Marking];
        // The skill that cannot be cast gets -1 and uses up no number, so the next active one gets
        // 101 and not 102.
        Assert.Equal([100, -1, 101], kinds.Select(kind => skills.AddExtSkill(SkillId(kind), true).SlotIdx).ToArray());

        old.SetStoreState(0, Fix(0.4));
        // The new resource shares IconId 7 with the old one, and the lookup by base id at the end
        // finds it under that number.
        uint next = SkillId(Marking, res => res.IconId = 7);
        skills.ChangeSkill(next);
        Skill changed = skills.GetSkillBySlot(0);
        Assert.Equal((next, 0, Fix(0.4)), (changed.Res.ResId, changed.CurStoreCount, changed.StoreRatio));
        Assert.Same(changed, skills.GetSkillByBaseId(7));
    }

    /// <summary>
    /// The pause after the cast lasts 900 ms, twelve updates, so the skill is still in use when it
    /// is removed. One update later no bit of the caster's mask may be left, neither from the cast
    /// nor from the sequence, and the skill's entity must be gone.
    /// </summary>
    [Fact]
    public void ASkillRemovedInUseTakesItsPausesSequenceAndEntitiesAlong()
    {
        uint pet = EntityId();
        uint rooting = Sequence(Clip(new FcAbnormityMeta { Abnormities = [ForbidMove] }, 0, -1));
        Skill skill = Caster(
            SkillId(new SkillFunctionSeqMeta { FcId = rooting }, res => (res.PostCastTimeMs, res.Ents) = (900, [new() { ResId = pet }])));
        Entity caster = skill.Entity;
        skill.TryCastSkill();
        Assert.Equal((true, 1), (IsRooted(caster), AllOf(pet).Length));

        caster.Skill.RemoveSkill(skill);
        Board.Step();
        Assert.Equal((0u, 0), (caster.Abnormity.Mask, AllOf(pet).Length));
    }
}
