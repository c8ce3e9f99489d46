namespace Vexmoor.Simulation;

/// <summary>The record of a finder that looks at units, which may be hidden from being chosen.</summary>
public abstract class UnitFinderMeta : FinderMeta
{
    /// <summary>Leave out units that cannot be selected.</summary>
    public bool CheckSelection = true;

    /// <summary>Passes the filters and is hidden neither from everybody nor from skills.</summary>
    public bool Accepts(Skill s, Entity unit)
    {
        return !(CheckSelection && unit.Abnormity.Check(EntityAbnormityType.ForbidSkillSelection)) && AcceptsPlain(s, unit);
    }

    /// <summary>As <see cref="Accepts"/>, but a unit that hides only from skills counts.</summary>
    public bool AcceptsPlain(Skill s, Entity unit)
    {
        return !(CheckSelection && unit.Abnormity.Check(EntityAbnormityType.ForbidSelection)) && Passes(s, unit);
    }
}
