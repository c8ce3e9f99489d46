namespace Vexmoor.Simulation;

public sealed class FcSetEntityStateMeta : FunctionClipTickMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>Whether it is on from now on.</summary>
    public bool Enable;
}

/// <summary>Switches an entity on or off for good.</summary>
[ResMeta(typeof(FcSetEntityStateMeta))]
public sealed class FcSetEntityState : FunctionClipTick<FcSetEntityStateMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Ent) is { } entity)
        {
            entity.Enabled = Meta.Enable;
        }
    }
}
