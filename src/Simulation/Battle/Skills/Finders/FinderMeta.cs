namespace Vexmoor.Simulation;

/// <summary>The filters that a finder's candidates must pass, seen from the caster.</summary>
public abstract class FinderMeta
{
    /// <summary>What a candidate must pass, seen from the caster.</summary>
    public TargetFilterRes[] Filter = [];

    public bool Passes(Skill s, Entity candidate) => TargetFilter.Check(Filter, s.BattleArea, s.Entity, candidate);
}
