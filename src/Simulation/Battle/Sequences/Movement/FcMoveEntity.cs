namespace Vexmoor.Simulation;

public sealed class FcMoveEntityMeta : MoveMeta
{
    /// <summary>How far and where to, in cells.</summary>
    public FsVecParam Offset = new();
}

/// <summary>A dash by an offset over the clip's time. A duration that is not whole frames carries the entity past the offset.</summary>
[ResMeta(typeof(FcMoveEntityMeta))]
public sealed class FcMoveEntity : EntityClip<FcMoveEntityMeta>
{
    private Vector2d _offset;
    private Vector2d _moved;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity)
    {
        _offset = Meta.Offset.GetVec(Param);
        _moved = Vector2d.Zero;
        entity.Abnormity.Add(EntityAbnormityType.PauseMove);
        Meta.Face(entity, _offset);
        Meta.Store(Param, entity);
    }

    protected override void OnUpdate(int timeMs)
    {
        if (Subject is not { } entity)
        {
            return;
        }

        Vector2d step = _offset.FixMul(GetTimeRatio(timeMs)) - _moved;
        _moved += step;
        entity.Trans.ChangePosition(step, Meta.TransType, null);
        Meta.Face(entity, _offset);
        Meta.Store(Param, entity);
    }

    protected override void Detach(Entity entity)
    {
        entity.Abnormity.Remove(EntityAbnormityType.PauseMove);
        Meta.Store(Param, entity);
    }
}
