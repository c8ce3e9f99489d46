namespace Vexmoor.Simulation;

public sealed class FcCurveMoveEntityMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent = FsParamIndex.Invalid;

    /// <summary>The point that the arc passes halfway.</summary>
    public FsVecParam MidPos = new();

    /// <summary>Where it ends.</summary>
    public FsVecParam EndPos = new();

    /// <summary>Face the way of the movement.</summary>
    public bool AdjustDir = true;

    /// <summary>A vector slot that is kept at the entity's position.</summary>
    public FsParamIndex StorePos = FsParamIndex.Invalid;
}

/// <summary>Flies an entity along an arc to an end that may move; when the end is gone, to where it last was.</summary>
[ResMeta(typeof(FcCurveMoveEntityMeta))]
public sealed class FcCurveMoveEntity : EntityClip<FcCurveMoveEntityMeta>
{
    private ArcPath _path;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity) =>
        _path = new ArcPath(entity.Trans.Pos, Meta.MidPos.GetVec(Param), Meta.EndPos.GetVec(Param));

    protected override void OnUpdate(int timeMs)
    {
        if (Subject is not { } entity)
        {
            return;
        }

        FollowEnd();
        Vector2d point = _path.PointAt(GetTimeRatio(timeMs));
        if (Meta.AdjustDir)
        {
            entity.Trans.SetDirection(point - entity.Trans.Pos, null);
        }

        MoveTo(entity, point);
    }

    protected override void Detach(Entity entity)
    {
        FollowEnd();
        MoveTo(entity, _path.End);
    }

    private void FollowEnd()
    {
        if (Meta.EndPos.TryGetVec(Param, 0, out Vector2d end))
        {
            _path.End = end;
        }
    }

    private void MoveTo(Entity entity, Vector2d point)
    {
        entity.Trans.SetPosition(point, TransformType.Move, null);
        Param.SetVector(Meta.StorePos, point);
    }
}
