namespace Vexmoor.Simulation;

public sealed class FcGetEntityPosMeta : FunctionClipTickMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The first vector slot that gets the positions.</summary>
    public FsParamIndex Pos;
}

/// <summary>Stores the positions of a run of entities.</summary>
[ResMeta(typeof(FcGetEntityPosMeta))]
public sealed class FcGetEntityPos : FunctionClipTick<FcGetEntityPosMeta>
{
    public override void OnTick()
    {
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            if (Param.GetEntity(Meta.Ent + i) is { } entity)
            {
                Param.SetVector(Meta.Pos + i, entity.Trans.Pos);
            }
        }
    }
}
