namespace Vexmoor.Simulation;

public sealed class StfNearestGridIncludeDirMeta : FinderMeta
{
    /// <summary>How many rings of cells around the caster are searched.</summary>
    public int Lenth;

    /// <summary>Which cell of that ring.</summary>
    public SelectionOrder Order;
}

/// <summary>A cell of the nearest ring around the caster that has one: at random, most nearly ahead or most nearly behind.</summary>
[ResMeta(typeof(StfNearestGridIncludeDirMeta))]
public sealed class StfNearestGridIncludeDir : SkillTargetFinder<StfNearestGridIncludeDirMeta>
{
    protected override Entity? FindResult(Skill s, StfNearestGridIncludeDirMeta meta)
    {
        return GridSearch.InNearestRing(s.Entity, meta.Lenth, meta.Order, meta.Filter);
    }

    protected override bool CheckResultValid(Skill s, StfNearestGridIncludeDirMeta meta, Entity target)
    {
        ComGrid origin = s.Entity.GetComponent<ComGridOccupy>()?.OccupyGrid;
        ComGrid cell = target.GetComponent<ComGrid>();
        return origin != null && cell != null && GridSearch.Ring(origin, cell.X, cell.Y) <= meta.Lenth && meta.Passes(s, target);
    }
}
