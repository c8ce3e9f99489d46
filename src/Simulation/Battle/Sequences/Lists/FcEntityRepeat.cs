namespace Vexmoor.Simulation;

public sealed class FcEntityRepeatMeta : FunctionClipTickMeta
{
    /// <summary>The first slot of the run.</summary>
    public FsParamIndex Source = FsParamIndex.Param1;

    /// <summary>Its present length.</summary>
    public FsIntParam Cnt = FsIntParam.FromSlot(FsParamIndex.Param1);

    /// <summary>The length that it gets.</summary>
    public FsIntParam RepeatCnt = new(1);

    /// <summary>The first slot of the longer run; the same as Source lengthens that.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}

/// <summary>Lengthens a run of entities by repeating it. Only the added places are written; an empty run empties them all.</summary>
[ResMeta(typeof(FcEntityRepeatMeta))]
public sealed class FcEntityRepeat : FunctionClipTick<FcEntityRepeatMeta>
{
    public override void OnTick()
    {
        int count = Math.Max(Count(Meta.Cnt), 0);
        int wanted = Count(Meta.RepeatCnt);
        for (int i = count; i < wanted; i++)
        {
            Param.SetEntity(Meta.StoreIndex + i, count == 0 ? null : Param.GetEntity(Meta.Source + (i % count)));
        }
    }
}
