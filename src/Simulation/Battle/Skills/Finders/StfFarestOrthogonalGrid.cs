namespace Vexmoor.Simulation;

public sealed class StfFarestOrthogonalGridMeta : FinderMeta
{
    /// <summary>The directions allowed, as the caster's side sees them.</summary>
    public OrthogonalDir Dir;
}

/// <summary>The farthest free cell in the allowed directions from which a unit that passes the filters is in attack distance.</summary>
[ResMeta(typeof(StfFarestOrthogonalGridMeta))]
public sealed class StfFarestOrthogonalGrid : SkillTargetFinder<StfFarestOrthogonalGridMeta>
{
    protected override Entity? FindResult(Skill s, StfFarestOrthogonalGridMeta meta)
    {
        return GridSearch.FarthestInReach(s.Entity, meta.Dir, meta.Filter);
    }

    protected override bool CheckResultValid(Skill s, StfFarestOrthogonalGridMeta meta, Entity target)
    {
        return InRange(s, target) && meta.Passes(s, target);
    }
}
