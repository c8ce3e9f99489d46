namespace Vexmoor.Simulation;

public sealed class FcSetEntityStateMeta : FunctionClipTickMeta
{
    public FsParamIndex Ent;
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
