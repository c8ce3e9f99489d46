namespace Vexmoor.Simulation;

public sealed class FcDirMoveMeta : MoveMeta
{
    /// <summary>The direction, read anew in every frame.</summary>
    public FsDirParam Dir = new();

    /// <summary>Its speed, in cells a second.</summary>
    public FsLengthParam Speed = new();

    /// <summary>Whether Speed is a factor on the entity's own speed instead.</summary>
    public bool SpeedRatio;
}

/// <summary>Moves an entity along a direction at a speed.</summary>
[ResMeta(typeof(FcDirMoveMeta))]
public sealed class FcDirMove : EntityClip<FcDirMoveMeta>
{
    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity)
    {
        Meta.Face(entity, Meta.Dir.GetDir(Param));
        Meta.Store(Param, entity);
    }

    protected override void OnUpdate(int timeMs)
    {
        if (Subject is not { } entity)
        {
            return;
        }

        Vector2d dir = Meta.Dir.GetDir(Param);
        if (dir.NotZero())
        {
            Meta.Face(entity, dir);
            long speed = Meta.Speed.GetLength(Param);
            speed = Meta.SpeedRatio ? entity.ScaleByAttr(speed, AttrType.MoveSpeed) : speed;
            entity.Trans.ChangePosition(dir.FixMul(speed * Area.MsPerFrame / 1000), Meta.TransType, null);
        }

        Meta.Store(Param, entity);
    }

    protected override void Detach(Entity entity) => Meta.Store(Param, entity);
}
