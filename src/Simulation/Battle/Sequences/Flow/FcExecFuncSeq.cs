namespace Vexmoor.Simulation;

public sealed class FcExecFuncSeqMeta
{
    /// <summary>The sequence.</summary>
    [ResId(typeof(FunctionSeqRes))] public uint Id;

    /// <summary>Stop the started sequences when this clip stops.</summary>
    public bool DestroyOnEnd;

    /// <summary>How many are started.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The first of a run of entities, one for each started sequence, which finds it in slot 1.</summary>
    public FsParamIndex Ent1 = FsParamIndex.Invalid;

    /// <summary>The first of a run of vectors, one for each started sequence, which finds it in slot 0.</summary>
    public FsParamIndex Vec0 = FsParamIndex.Invalid;

    /// <summary>Entity slots that are copied for each, behind the starter and Ent1.</summary>
    public FsParamIndex[] Ents = [];

    /// <summary>Vector slots that are copied for each, behind Vec0.</summary>
    public FsParamIndex[] Vecs = [];

    /// <summary>Number slots that are copied for each, from slot 0 on.</summary>
    public FsParamIndex[] Longs = [];

    /// <summary>Object slots that are copied for each, from slot 0 on.</summary>
    public FsParamIndex[] Objs = [];

    /// <summary>Scene-object slots that are copied for each, from slot 0 on.</summary>
    public FsParamIndex[] Gos = [];
}

/// <summary>Starts other sequences, each with a block of its own that holds the starter and copies of the listed slots.</summary>
[ResMeta(typeof(FcExecFuncSeqMeta))]
public sealed class FcExecFuncSeq : FunctionClip<FcExecFuncSeqMeta>
{
    private readonly PoolObjectHandleList<FunctionSeq> _started = new();

    protected override void Warmup(FcExecFuncSeqMeta meta, uint skinId) => Warmupper.WarmupFunctionSeq(meta.Id, skinId);

    protected override void OnStart()
    {
        Entity owner = Param.GetEntity(0);
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (Meta.Ent1 != FsParamIndex.Invalid && Param.GetEntity(Meta.Ent1 + i) == null)
            {
                continue;
            }

            FunctionSeq sequence = Area.FuncSeqMgr.ExecFunctionSeq(Meta.Id, MakeParam(owner, i), Sequnece.SkinId);
            if (Meta.DestroyOnEnd)
            {
                _started.Add(sequence);
            }
        }

        if (!Meta.DestroyOnEnd)
        {
            Finish();
        }
        else if (!IsRunning)
        {
            // A started sequence has stopped this one before its handle was known.
            OnStop();
        }
    }

    protected override void OnStop()
    {
        for (int i = 0; i < _started.Count; i++)
        {
            _started[i]?.Stop();
        }

        _started.FastClear();
    }

    private FsParam MakeParam(Entity owner, int index)
    {
        var param = FsParam.Allocate();
        int entities = 0;
        param.SetEntity(entities++, owner);
        if (Meta.Ent1 != FsParamIndex.Invalid)
        {
            param.SetEntity(entities++, Param.GetEntity(Meta.Ent1 + index));
        }

        int vectors = 0;
        if (Meta.Vec0 != FsParamIndex.Invalid)
        {
            param.SetVector(vectors++, Param.GetVector(Meta.Vec0 + index));
        }

        param.CopyFrom(Param, FsParamType.Entity, Meta.Ents, entities);
        param.CopyFrom(Param, FsParamType.Vector, Meta.Vecs, vectors);
        param.CopyFrom(Param, FsParamType.Long, Meta.Longs, 0);
        param.CopyFrom(Param, FsParamType.Object, Meta.Objs, 0);
        param.CopyFrom(Param, FsParamType.GameObject, Meta.Gos, 0);
        return param;
    }
}
