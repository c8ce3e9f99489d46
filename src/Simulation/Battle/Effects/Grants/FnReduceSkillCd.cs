namespace Vexmoor.Simulation;

public sealed class FnReduceSkillCdMeta
{
    /// <summary>Whose skills.</summary>
    public EntitySelection TargetType = EntitySelection.ExecuterOwner;

    /// <summary>Only skills from these sources.</summary>
    public SkillSource SkillMask = SkillSource.Unit;

    /// <summary>The skills in these slots, counted from 0.</summary>
    public int[] Slots = [];

    /// <summary>These skills.</summary>
    [ResId(typeof(SkillRes))] public uint[] SkillIds = [];

    /// <summary>How much shorter the cooldown gets.</summary>
    public int TimeMs;

    /// <summary>Share of the whole cooldown; counts only without a time.</summary>
    [FixedNumber] public long Ratio;
}

/// <summary>Shortens the cooldown of skills named by slot or by id.</summary>
[ResMeta(typeof(FnReduceSkillCdMeta))]
public sealed class FnReduceSkillCd : Function<FnReduceSkillCdMeta>
{
    protected override bool Exec(FnReduceSkillCdMeta meta, BattleArea area, Entity executor, Entity target)
    {
        if (meta.Slots.Length == 0 && meta.SkillIds.Length == 0)
        {
            return true;
        }

        ComSkill skills = BattleCommon.GetEntity(meta.TargetType, executor, target)?.Skill;
        if (skills == null)
        {
            return false;
        }

        foreach (int slot in meta.Slots)
        {
            Reduce(meta, skills.GetSkillBySlot(slot));
        }

        foreach (uint id in meta.SkillIds)
        {
            Reduce(meta, skills.GetSkillByBaseId(id));
        }

        return true;
    }

    private static void Reduce(FnReduceSkillCdMeta meta, Skill skill)
    {
        if (skill == null || (skill.Res.SkillSrc & meta.SkillMask) == 0 || skill.TotalCdTimeMs <= 0)
        {
            return;
        }

        if (meta.TimeMs > 0)
        {
            skill.ReduceCd(meta.TimeMs);
        }
        else if (meta.Ratio > 0)
        {
            skill.ReduceCd((int)FixedMath.FixMul(meta.Ratio, skill.TotalCdTimeMs));
        }
    }
}
