namespace Vexmoor.Simulation;

public sealed class FcGetEntityResIdMeta : FunctionClipTickMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The first number slot that gets the ids.</summary>
    public FsParamIndex Store;
}

/// <summary>Stores the record ids of a run of entities.</summary>
[ResMeta(typeof(FcGetEntityResIdMeta))]
public sealed class FcGetEntityResId : FunctionClipTick<FcGetEntityResIdMeta>
{
    public override void OnTick()
    {
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (Param.GetEntity(Meta.Ent + i) is { } entity)
            {
                Param.SetLong(Meta.Store + i, entity.ResID);
            }
        }
    }
}
