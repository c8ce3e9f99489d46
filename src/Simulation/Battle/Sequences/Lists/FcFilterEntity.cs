namespace Vexmoor.Simulation;

public sealed class FcFilterEntityMeta : FunctionClipTickMeta
{
    public FsParamIndex Src = FsParamIndex.Param1;
    public FsIntParam SrcCnt = FsIntParam.FromSlot(FsParamIndex.Param0);

    /// <summary>The executer of the filters.</summary>
    public FsParamIndex FilterSrc;

    public TargetFilterRes[] Filter = [];
    public FsParamIndex Store = FsParamIndex.Param1;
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
