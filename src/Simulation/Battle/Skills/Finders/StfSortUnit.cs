namespace Vexmoor.Simulation;

public sealed class StfSortUnitdMeta : UnitFinderMeta
{
    public CampType Camp = CampType.EnemyCamp;
    public TargetSortType SortType = TargetSortType.Max;
    public TargetSorterRes Sorter = new();
    public SkillTargetSortThreshType ThreshType;
    [FixedNumber] public long Thresh;
    public AttrType Attr;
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
