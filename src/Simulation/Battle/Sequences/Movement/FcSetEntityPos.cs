namespace Vexmoor.Simulation;

public sealed class FcSetEntityPosMeta : FunctionClipTickMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex Ent = FsParamIndex.Invalid;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The point.</summary>
    public FsVecParam Pos = new();

    /// <summary>The kind of move that this counts as.</summary>
    public TransformType TransType = TransformType.Warp;

    /// <summary>A rooted entity stays, and so do all that follow it in the run.</summary>
    public bool CheckForbidMove;
}

/// <summary>Puts a run of entities on a point.</summary>
[ResMeta(typeof(FcSetEntityPosMeta))]
public sealed class FcSetEntityPos : FunctionClipTick<FcSetEntityPosMeta>
{
    public override void OnTick()
    {
        int count = Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            Entity entity = Param.GetEntity(Meta.Ent + i);
            if (entity != null && Meta.CheckForbidMove && !entity.Abnormity.CheckCanMove())
            {
                return;
            }

            entity?.Trans.SetPosition(Meta.Pos.GetVec(Param), Meta.TransType, null);
        }
    }
}
