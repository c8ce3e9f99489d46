namespace Vexmoor.Simulation;

public sealed class FnFunctionSeqMeta
{
    /// <summary>What is started.</summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;

    /// <summary>Who goes into its entity slots, from slot 0 on.</summary>
    public EntitySelection[] EntParams = [EntitySelection.Executer, EntitySelection.Target];

    /// <summary>The numbers in its number slots, from slot 0 on.</summary>
    [FixedNumber] public long[] LongParams = [];
}

/// <summary>Starts a sequence with entities and numbers in its slots.</summary>
[ResMeta(typeof(FnFunctionSeqMeta))]
public sealed class FnFunctionSeq : Function<FnFunctionSeqMeta>
{
    protected override bool Exec(FnFunctionSeqMeta meta, BattleArea area, Entity executor, Entity target)
    {
        var param = FsParam.Allocate();
        for (int i = 0; i < meta.EntParams.Length; i++)
        {
            param.SetEntity(i, BattleCommon.GetEntity(meta.EntParams[i], executor, target));
        }

        for (int i = 0; i < meta.LongParams.Length; i++)
        {
            param.SetLong(i, meta.LongParams[i]);
        }

        area.FuncSeqMgr.ExecFunctionSeq(meta.SeqId, param, executor?.SkinId ?? 0);
        return true;
    }

    protected override void Warmup(FnFunctionSeqMeta meta, uint skinId) => Warmupper.WarmupFunctionSeq(meta.SeqId, skinId);
}
