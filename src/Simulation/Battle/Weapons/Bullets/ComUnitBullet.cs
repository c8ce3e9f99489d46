namespace Vexmoor.Simulation;

/// <summary>A bullet that is launched at a unit, and flies on to where it last saw that unit alive.</summary>
public abstract class ComUnitBullet : ComBullet
{
    private PoolObjectHandle<ComUnit> _target;

    /// <summary>Alive or not; none once it is gone.</summary>
    public ComUnit? Target
    {
        get => _target.Value;
        protected set => _target = value;
    }

    protected ComUnit? LivingTarget => Target is { IsAlive: true } unit ? unit : null;

    protected Vector2d EndPos { get; private set; }

    public override void InitBullet(ref BulletDynamicData data)
    {
        base.InitBullet(ref data);
        Target = data.Target;
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        Target = null;
        EndPos = createInfo.Pos;
    }

    protected void TurnToTarget()
    {
        if (Target == null)
        {
            return;
        }

        EndPos = Target.Entity.Trans.Pos;
        Face(EndPos - Entity.Trans.Pos);
    }

    /// <summary>The way that is left to go.</summary>
    protected Vector2d TrackTarget()
    {
        EndPos = LivingTarget?.Entity.Trans.Pos ?? EndPos;
        return EndPos - Entity.Trans.Pos;
    }

    /// <summary>Flies one frame straight at the target. True, without moving, when the bullet has arrived.</summary>
    protected bool Home()
    {
        Vector2d way = TrackTarget();
        long step = PerFrame(MoveSpeed);

        // A squared distance against a plain step: odd, but the flight times of all records rest on it.
        if (way.SqrMagnitude() < step)
        {
            return true;
        }

        Face(way);
        Move(way.GetNormalizeTo(step));
        return false;
    }

    protected void HitAndExplode()
    {
        ComUnit victim = LivingTarget;
        if (victim != null)
        {
            ProcessHitUnit(victim, Entity.Trans.Angle);
        }

        ProcessExplode(victim?.Entity);
    }
}
