namespace Vexmoor.Simulation;

public sealed class FcCopyParamMeta : FunctionClipTickMeta
{
    /// <summary>The kind of slots that is copied.</summary>
    public FsParamType Type;

    /// <summary>The first slot that is read.</summary>
    public FsParamIndex SrcIdx;

    /// <summary>The first slot that is written.</summary>
    public FsParamIndex StoreIdx = FsParamIndex.Param1;

    /// <summary>How many slots are copied.</summary>
    public FsIntParam Cnt = new(1);
}

/// <summary>Copies a run of slots; runs that overlap move as a block.</summary>
[ResMeta(typeof(FcCopyParamMeta))]
public sealed class FcCopyParam : FunctionClipTick<FcCopyParamMeta>
{
    public override void OnTick()
    {
        IFsSlots slots = Param.GetSlots(Meta.Type);
        int count = slots == null ? 0 : Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            int offset = Meta.SrcIdx < Meta.StoreIdx ? count - 1 - i : i;
            slots.Copy(slots, (int)Meta.SrcIdx + offset, (int)Meta.StoreIdx + offset);
        }
    }
}
