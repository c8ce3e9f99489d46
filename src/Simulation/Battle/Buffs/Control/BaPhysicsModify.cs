namespace Vexmoor.Simulation;

public sealed class BaPhysicsModifyMeta
{
    /// <summary>True adds the layers, false takes them out.</summary>
    public bool Add;

    /// <summary>The layers.</summary>
    public PhysicsLayer Mask;
}

/// <summary>Adds layers to those that the owner collides with, or takes layers out.</summary>
[ResMeta(typeof(BaPhysicsModifyMeta))]
public sealed class BaPhysicsModify : BuffAction<BaPhysicsModifyMeta>
{
    protected override void OnStart() => Owner.Physics2D?.ModifyTargetMask(Meta.Add, (uint)Meta.Mask);

    protected override void OnStop() => Owner.Physics2D?.RevertTargetMask(Meta.Add, (uint)Meta.Mask);
}
