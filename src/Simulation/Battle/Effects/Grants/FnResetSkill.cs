namespace Vexmoor.Simulation;

public sealed class FnResetSkillMeta
{
    /// <summary>Whose skill.</summary>
    public EntitySelection TargetType = EntitySelection.ExecuterOwner;

    /// <summary>The skill's slot, counted from 0.</summary>
    public int SlotIdx;
}

/// <summary>Puts the skill of a slot back to how it started.</summary>
[ResMeta(typeof(FnResetSkillMeta))]
public sealed class FnResetSkill : Function<FnResetSkillMeta>
{
    protected override bool Exec(FnResetSkillMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComSkill skills = BattleCommon.GetEntity(meta.TargetType, executor, target)?.Skill;
        skills?.GetSkillBySlot(meta.SlotIdx)?.ResetState(false);
        return skills != null;
    }
}
