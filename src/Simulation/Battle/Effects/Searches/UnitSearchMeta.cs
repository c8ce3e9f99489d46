namespace Vexmoor.Simulation;

/// <summary>What the searches around an entity share: the centre, who counts, and what happens to those found.</summary>
public abstract class UnitSearchMeta
{
    public EntitySelection Ent = EntitySelection.Target;
    public bool CheckSelection = true;
    public TargetFilterRes[] Filter = [];
    public FunctionRes[] Fn = [];

    public bool Accepts(BattleArea area, Entity executor, Entity candidate)
    {
        return !(CheckSelection && candidate.Abnormity.Check(EntityAbnormityType.ForbidSelection))
            && TargetFilter.Check(Filter, area, executor, candidate);
    }
}
