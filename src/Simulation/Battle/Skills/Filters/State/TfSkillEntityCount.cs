namespace Vexmoor.Simulation;

public sealed class TfSkillEntityCountMeta
{
    /// <summary>Count only in the group that skills share, not in those of single skills.</summary>
    public bool OnlyDefault = true;

    /// <summary>The entity records that count. None: all.</summary>
    [ResId(typeof(EntityRes))] public uint[] Ids = [];

    /// <summary>How their number must compare with Val.</summary>
    public ComparisonOperator Co;

    /// <summary>The number.</summary>
    public int Val;
}

/// <summary>Compares the number of living entities that the source's skills keep with a number.</summary>
[ResMeta(typeof(TfSkillEntityCountMeta))]
public sealed class TfSkillEntityCount : TargetFilter<TfSkillEntityCountMeta>
{
    protected override bool Check(TfSkillEntityCountMeta meta, BattleArea area, Entity src, Entity target)
    {
        ComSkill skills = src?.Skill;
        int count = skills?.EntityGroup.GetCount(meta.Ids) ?? 0;
        for (int i = 0; skills != null && !meta.OnlyDefault && i < skills.Skills.Count; i++)
        {
            count += skills.Skills[i].OwnEntityGroup?.GetCount(meta.Ids) ?? 0;
        }

        return BattleCommon.Check(meta.Co, count, meta.Val);
    }
}
