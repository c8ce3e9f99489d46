namespace Vexmoor.Simulation;

public enum SkillTargetSortThreshType
{
    None,

    /// <summary>The number in Thresh.</summary>
    Fixed,

    /// <summary>The caster's attribute named by Attr.</summary>
    AttrValue,

    /// <summary>The skill's attribute named by SkillAttr.</summary>
    SkillAttr,
}

/// <summary>Keeps the candidate with the strictly best key, starting from a threshold.</summary>
internal struct SortedChoice(Entity caster, TargetSorterRes sorter, TargetSortType order, long? threshold)
{
    private long _best = threshold * Sign(order) ?? long.MinValue;

    public Entity Choice { get; private set; }

    public static long? Threshold(
        Skill s, SkillTargetSortThreshType type, long value, AttrType attr, SkillAttrType skillAttr) => type switch
        {
            SkillTargetSortThreshType.Fixed => value,
            SkillTargetSortThreshType.AttrValue => s.Entity.Attr.GetAttrValue(attr),
            SkillTargetSortThreshType.SkillAttr => s.GetAttrVaule(skillAttr),
            _ => null,
        };

    public void Offer(Entity candidate)
    {
        long key = sorter?.GetSortKey(caster, candidate) ?? 0;

        // The minimum value cannot be negated; it stays the best key when searching for the smallest.
        key = key == long.MinValue && order == TargetSortType.Min ? long.MaxValue : key * Sign(order);
        if (key > _best)
        {
            (Choice, _best) = (candidate, key);
        }
    }

    private static int Sign(TargetSortType order) => order == TargetSortType.Max ? 1 : -1;
}
