namespace Vexmoor.Simulation;

public sealed class TfPhysicsMaskMeta
{
    /// <summary>The layers.</summary>
    public PhysicsLayer Mask;
}

/// <summary>The target's body is on one of these layers.</summary>
[ResMeta(typeof(TfPhysicsMaskMeta))]
public sealed class TfPhysicsMask : TargetFilter<TfPhysicsMaskMeta>
{
    protected override bool Check(TfPhysicsMaskMeta meta, BattleArea area, Entity src, Entity target)
    {
        return target?.Physics2D?.MainCollider is { } body && PhysicsUtility.Check(body.Mask, meta.Mask);
    }
}
