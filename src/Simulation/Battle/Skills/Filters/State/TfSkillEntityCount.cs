namespace Vexmoor.Simulation;

public sealed class TfSkillEntityCountMeta
{
    public bool OnlyDefault = true;
    [ResId(typeof(EntityRes))] public uint[] Ids = [];
    public ComparisonOperator Co;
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
