namespace Vexmoor.Simulation;

public sealed class FcCurveComputeMeta : FunctionClipTickMeta
{
    /// <summary>The slot of the entity at which the arc begins.</summary>
    public FsParamIndex Ent = FsParamIndex.Invalid;

    /// <summary>The point that the arc passes halfway.</summary>
    public FsVecParam MidPos = new();

    /// <summary>Where it ends.</summary>
    public FsVecParam EndPos = new();

    /// <summary>In how many straight pieces the arc is measured.</summary>
    public int SamplingCount;

    /// <summary>The number slot that gets the length, in cells.</summary>
    public FsParamIndex StoreLenth = FsParamIndex.Invalid;
}

/// <summary>Stores the length of the arc that <see cref="FcCurveMoveEntity"/> would fly.</summary>
[ResMeta(typeof(FcCurveComputeMeta))]
public sealed class FcCurveCompute : FunctionClipTick<FcCurveComputeMeta>
{
    public override void OnTick()
    {
        if (Param.GetEntity(Meta.Ent) is not { } entity)
        {
            return;
        }

        Vector2d previous = entity.Trans.Pos;
        var path = new ArcPath(previous, Meta.MidPos.GetVec(Param), Meta.EndPos.GetVec(Param));
        int pieces = LimitCount(Meta.SamplingCount);
        long length = 0;
        for (int i = 1; i <= pieces; i++)
        {
            Vector2d point = path.PointAt(FixedMath.FixDiv(i, pieces));
            length += previous.Distance(point);
            previous = point;
        }

        Param.SetLong(Meta.StoreLenth, length);
    }
}
