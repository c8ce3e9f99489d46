namespace Vexmoor.Simulation;

public sealed class TfSkillEntityMeta
{
    /// <summary>The skill. None: the group that skills share, and without <see cref="OnlyDefault"/> those of all skills.</summary>
    [ResId(typeof(SkillRes))] public uint SkillId;

    /// <summary>Without a SkillId, look only at the group that skills share.</summary>
    public bool OnlyDefault = true;

    /// <summary>What the kept entity must pass.</summary>
    public TargetFilterRes[] Filter;
}

/// <summary>A skill of the source keeps a living entity that passes the nested filters.</summary>
[ResMeta(typeof(TfSkillEntityMeta))]
public sealed class TfSkillEntity : TargetFilter<TfSkillEntityMeta>
{
    protected override bool Check(TfSkillEntityMeta meta, BattleArea area, Entity src, Entity target)
    {
        ComSkill skills = src?.Skill;
        if (skills == null)
        {
            return false;
        }

        if (meta.SkillId != 0)
        {
            return HasMatch(skills.GetSkillByBaseId(meta.SkillId)?.ExistingEntityGroup);
        }

        if (HasMatch(skills.EntityGroup))
        {
            return true;
        }

        for (int i = 0; !meta.OnlyDefault && i < skills.Skills.Count; i++)
        {
            if (HasMatch(skills.Skills[i].OwnEntityGroup))
            {
                return true;
            }
        }
        return false;

        bool HasMatch(SkillEntityGroup group) => group?.GetFirstValidEntity(meta.Filter, src) != null;
    }
}
