namespace Vexmoor.Simulation;

public sealed class FcEntityStateCtrlMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>Whether it is on while the clip runs; after that it is the opposite.</summary>
    public bool Enable;
}

/// <summary>Switches an entity on or off, and the other way at its stop, whatever it was before.</summary>
[ResMeta(typeof(FcEntityStateCtrlMeta))]
public sealed class FcEntityStateCtrl : EntityClip<FcEntityStateCtrlMeta>
{
    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity) => entity.Enabled = Meta.Enable;

    protected override void Detach(Entity entity) => entity.Enabled = !Meta.Enable;
}
