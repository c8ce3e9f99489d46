namespace Vexmoor.Simulation;

public sealed class FcFilterEntityMeta : FunctionClipTickMeta
{
    /// <summary>The first slot of the run.</summary>
    public FsParamIndex Src = FsParamIndex.Param1;

    /// <summary>How many slots are looked at.</summary>
    public FsIntParam SrcCnt = FsIntParam.FromSlot(FsParamIndex.Param0);

    /// <summary>The slot of the entity from which the filters look.</summary>
    public FsParamIndex FilterSrc;

    /// <summary>What an entity must pass to be kept.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The first entity slot that gets those kept.</summary>
    public FsParamIndex Store = FsParamIndex.Param1;

    /// <summary>The number slot that gets how many they are.</summary>
    public FsParamIndex CntStore;
}

/// <summary>Stores the entities of a run that pass filters, and their number. The slots behind them stay as they are.</summary>
[ResMeta(typeof(FcFilterEntityMeta))]
public sealed class FcFilterEntity : FunctionClipTick<FcFilterEntityMeta>
{
    public override void OnTick()
    {
        Entity executer = Param.GetEntity(Meta.FilterSrc);
        int count = Count(Meta.SrcCnt);
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            if (Param.GetEntity(Meta.Src + i) is { } entity && TargetFilter.Check(Meta.Filter, Area, executer, entity))
            {
                Param.SetEntity(Meta.Store + kept++, entity);
            }
        }

        Param.SetLong(Meta.CntStore, kept);
    }
}
