namespace Vexmoor.Simulation;

/// <summary>What the searches around an entity share: the centre, who counts, and what happens to those found.</summary>
public abstract class UnitSearchMeta
{
    /// <summary>Around whom the units are searched.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>Whether units that nobody can select are left out.</summary>
    public bool CheckSelection = true;

    /// <summary>Which units count: those that pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>Run on each unit that was found.</summary>
    public FunctionRes[] Fn = [];

    public bool Accepts(BattleArea area, Entity executor, Entity candidate)
    {
        return !(CheckSelection && candidate.Abnormity.Check(EntityAbnormityType.ForbidSelection))
            && TargetFilter.Check(Filter, area, executor, candidate);
    }
}
