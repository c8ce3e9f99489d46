namespace Vexmoor.Simulation;

public sealed class StfSortGridMeta : FinderMeta
{
    /// <summary>Whether the highest or the lowest key wins.</summary>
    public TargetSortType SortType = TargetSortType.Max;

    /// <summary>Gives each cell its key.</summary>
    public TargetSorterRes Sorter = new();

    /// <summary>What a key must beat, so that no cell may be chosen at all. With the defaults that is 0.</summary>
    public SkillTargetSortThreshType ThreshType = SkillTargetSortThreshType.Fixed;

    /// <summary>The key that must be beaten, for the threshold Fixed.</summary>
    [FixedNumber] public long Thresh;

    /// <summary>The caster's attribute that must be beaten, for the threshold AttrValue.</summary>
    public AttrType Attr;

    /// <summary>The skill's attribute that must be beaten, for the threshold SkillAttr.</summary>
    public SkillAttrType SkillAttr;
}

/// <summary>The best cell by a sorter.</summary>
[ResMeta(typeof(StfSortGridMeta))]
public sealed class StfSortGrid : SkillTargetFinder<StfSortGridMeta>
{
    protected override Entity FindResult(Skill s, StfSortGridMeta meta)
    {
        long? threshold = SortedChoice.Threshold(s, meta.ThreshType, meta.Thresh, meta.Attr, meta.SkillAttr);
        var best = new SortedChoice(s.Entity, meta.Sorter, meta.SortType, threshold);
        foreach (ComGrid cell in s.BattleArea.GridMgr.Grids)
        {
            if (meta.Passes(s, cell.Entity))
            {
                best.Offer(cell.Entity);
            }
        }
        return best.Choice;
    }

    protected override bool CheckResultValid(Skill s, StfSortGridMeta meta, Entity target) => meta.Passes(s, target);
}
