namespace Vexmoor.Simulation;

public sealed class FcStoreResIdMeta : FunctionClipTickMeta
{
    public FsIdParam ResId = new();
    public FsParamIndex StoreIndex;
}

/// <summary>Stores a record id in a long slot.</summary>
[ResMeta(typeof(FcStoreResIdMeta))]
public sealed class FcStoreResId : FunctionClipTick<FcStoreResIdMeta>
{
    public override void OnTick() => Param.SetLong(Meta.StoreIndex, Meta.ResId.GetId(Param));
}
