namespace Vexmoor.Simulation;

/// <summary>Source and target are the same entity, or both are missing.</summary>
public sealed class TfEntityEqual : TargetFilter
{
    public override bool Check(TargetFilterRes res, BattleArea area, Entity src, Entity target) => (src == target) == res.True;
}
