namespace Vexmoor.Simulation;

public sealed class FcGetEntityByResIdMeta : FunctionClipTickMeta
{
    /// <summary>The record.</summary>
    [ResId(typeof(EntityRes))] public FsIdParam EntResId = new();

    /// <summary>The slot that gets the entity.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

/// <summary>Stores the area's first entity of a record.</summary>
[ResMeta(typeof(FcGetEntityByResIdMeta))]
public sealed class FcGetEntityByResId : FunctionClipTick<FcGetEntityByResIdMeta>
{
    public override void OnTick() => Param.SetEntity(Meta.StoreIndex, Area.EntityMgr.GetEntityByResId(Meta.EntResId.GetId(Param)));
}
