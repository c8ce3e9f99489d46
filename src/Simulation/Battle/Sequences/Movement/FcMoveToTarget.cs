namespace Vexmoor.Simulation;

public sealed class FcMoveToTargetMeta : MoveMeta
{
    /// <summary>How many entities are moved.</summary>
    public FsIntParam EntCnt = new(1);

    /// <summary>The destination.</summary>
    public FsVecParam Pos = new();

    /// <summary>How near it goes by itself, in cells. At its stop the clip puts it on the destination all the same.</summary>
    public FsLengthParam Dist = new();

    /// <summary>Move at <see cref="Speed"/>; otherwise arrive when the clip's time is over.</summary>
    public bool UniformSpeed;

    /// <summary>Cells a second, when UniformSpeed is on.</summary>
    [FixedNumber] public long Speed = FixedMath.One;
}

/// <summary>Brings a run of entities to a destination that may itself move, and ends when none moves any more.</summary>
[ResMeta(typeof(FcMoveToTargetMeta))]
public sealed class FcMoveToTarget : EntityListClip<FcMoveToTargetMeta>
{
    protected override FsParamIndex FirstSlot => Meta.Ent;

    protected override FsIntParam SlotCount => Meta.EntCnt;

    protected override void Attach(Entity entity, int index)
    {
        entity.Abnormity.Add(EntityAbnormityType.PauseMove);
        Meta.Store(Param, entity, index);
    }

    protected override void OnUpdate(int timeMs)
    {
        bool moved = false;
        if (Meta.Pos.TryGetVec(Param, 0, out Vector2d destination))
        {
            for (int i = 0; i < Subjects.Count; i++)
            {
                if (Subjects[i] is { } entity && Approach(entity, destination, timeMs))
                {
                    moved = true;
                    Meta.Store(Param, entity, i);
                }
            }
        }

        if (!moved)
        {
            Finish();
        }
    }

    protected override void Detach(Entity entity, int index)
    {
        if (Meta.Pos.TryGetVec(Param, 0, out Vector2d destination))
        {
            entity.Trans.SetPosition(destination, Meta.TransType, null);
        }

        entity.Abnormity.Remove(EntityAbnormityType.PauseMove);
        Meta.Store(Param, entity, index);
    }

    private bool Approach(Entity entity, Vector2d destination, int timeMs)
    {
        Vector2d way = destination - entity.Trans.Pos;
        long left = way.Magnitude() - Meta.Dist.GetLength(Param);
        int frameMs = Area.MsPerFrame;
        long step = Meta.UniformSpeed ? Meta.Speed * frameMs / 1000 : 0;
        if (left <= step)
        {
            return false;
        }

        way = Meta.UniformSpeed ? way.Normalized : way.GetNormalizeTo(left);
        long factor = Meta.UniformSpeed ? step : FixedMath.FixDiv(frameMs, Math.Max(frameMs + DurationMs - timeMs, frameMs));
        entity.Trans.ChangePosition(way.FixMul(factor), Meta.TransType, null);
        Meta.Face(entity, way);
        return true;
    }
}
