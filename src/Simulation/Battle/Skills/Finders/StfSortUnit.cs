namespace Vexmoor.Simulation;

public sealed class StfSortUnitdMeta : UnitFinderMeta
{
    /// <summary>What a unit must be to the caster.</summary>
    public CampType Camp = CampType.EnemyCamp;

    /// <summary>Whether the highest or the lowest key wins.</summary>
    public TargetSortType SortType = TargetSortType.Max;

    /// <summary>Gives each unit its key.</summary>
    public TargetSorterRes Sorter = new();

    /// <summary>What a key must beat, so that no unit may be chosen at all. None: nothing.</summary>
    public SkillTargetSortThreshType ThreshType;

    /// <summary>The key that must be beaten, for the threshold Fixed.</summary>
    [FixedNumber] public long Thresh;

    /// <summary>The caster's attribute that must be beaten, for the threshold AttrValue.</summary>
    public AttrType Attr;

    /// <summary>The skill's attribute that must be beaten, for the threshold SkillAttr.</summary>
    public SkillAttrType SkillAttr;
}

/// <summary>The best unit by a sorter, anywhere on the board.</summary>
[ResMeta(typeof(StfSortUnitdMeta))]
public sealed class StfSortUnit : SkillTargetFinder<StfSortUnitdMeta>
{
    protected override Entity FindResult(Skill s, StfSortUnitdMeta meta)
    {
        long? threshold = SortedChoice.Threshold(s, meta.ThreshType, meta.Thresh, meta.Attr, meta.SkillAttr);
        var best = new SortedChoice(s.Entity, meta.Sorter, meta.SortType, threshold);
        foreach (ComUnit unit in s.BattleArea.UnitList)
        {
            if (BattleCommon.Check(meta.Camp, s.Entity, unit.Entity) && meta.AcceptsPlain(s, unit.Entity))
            {
                best.Offer(unit.Entity);
            }
        }
        return best.Choice;
    }

    protected override bool CheckResultValid(Skill s, StfSortUnitdMeta meta, Entity target)
    {
        return BattleCommon.Check(meta.Camp, s.Entity, target) && meta.Accepts(s, target);
    }
}
