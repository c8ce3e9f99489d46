namespace Vexmoor.Simulation;

public sealed class FcGetEntityByResIdMeta : FunctionClipTickMeta
{
    [ResId(typeof(EntityRes))] public FsIdParam EntResId = new();
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

/// <summary>Stores the area's first entity of a record.</summary>
[ResMeta(typeof(FcGetEntityByResIdMeta))]
public sealed class FcGetEntityByResId : FunctionClipTick<FcGetEntityByResIdMeta>
{
    public override void OnTick() => Param.SetEntity(Meta.StoreIndex, Area.EntityMgr.GetEntityByResId(Meta.EntResId.GetId(Param)));
}
