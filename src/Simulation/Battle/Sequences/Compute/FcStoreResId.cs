namespace Vexmoor.Simulation;

public sealed class FcStoreResIdMeta : FunctionClipTickMeta
{
    /// <summary>The record whose id is stored.</summary>
    public FsIdParam ResId = new();

    /// <summary>The number slot that gets it.</summary>
    public FsParamIndex StoreIndex;
}

/// <summary>Stores a record id in a long slot.</summary>
[ResMeta(typeof(FcStoreResIdMeta))]
public sealed class FcStoreResId : FunctionClipTick<FcStoreResIdMeta>
{
    public override void OnTick() => Param.SetLong(Meta.StoreIndex, Meta.ResId.GetId(Param));
}
