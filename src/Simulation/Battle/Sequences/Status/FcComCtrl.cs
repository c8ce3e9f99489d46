namespace Vexmoor.Simulation;

public sealed class FcComCtrlMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The name of a component class.</summary>
    public string ComType = "";

    /// <summary>Whether it is switched on or off.</summary>
    public bool Enable = true;
}

/// <summary>Switches a component on or off while it runs.</summary>
[ResMeta(typeof(FcComCtrlMeta))]
public sealed class FcComCtrl : EntityClip<FcComCtrlMeta>
{
    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity) => entity.GetComponent(Meta.ComType)?.ModifySelfEnable(Meta.Enable);

    protected override void Detach(Entity entity) => entity.GetComponent(Meta.ComType)?.ModifySelfEnable(!Meta.Enable);
}
