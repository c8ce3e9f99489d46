namespace Vexmoor.Simulation;

public sealed class FnTriggerSkillMeta
{
    /// <summary>Whose skill.</summary>
    public EntitySelection TargetType = EntitySelection.Executer;

    /// <summary>The skill; it must be of a kind that runs a sequence.</summary>
    [ResId(typeof(SkillRes))] public uint SkillResId;

    /// <summary>The chance that it is set off.</summary>
    [FixedNumber] public long TriggerProbability = FixedMath.One;

    [NoEffect] public int Cnt = 1;
}

/// <summary>Sets a skill's effect off once more, by chance, without casting it.</summary>
[ResMeta(typeof(FnTriggerSkillMeta))]
public sealed class FnTriggerSkill : Function<FnTriggerSkillMeta>
{
    protected override bool Exec(FnTriggerSkillMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (entity?.OwnerPlayer == null || entity.Skill == null)
        {
            return false;
        }

        if (entity.Skill.GetSkillByBaseId(meta.SkillResId) is ITriggerableSkill skill
            && (meta.TriggerProbability >= FixedMath.One || area.Random.Roll(meta.TriggerProbability)))
        {
            skill.Trigger(meta.Cnt);
        }

        return true;
    }
}
