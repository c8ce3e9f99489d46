namespace Vexmoor.Simulation;

public sealed class ResComNavigationBullet : ResMetaBullet
{
    /// <summary>How steeply it leaves. 0 flies flat and keeps its height.</summary>
    [FixedRad] public long LaunchingPitchAngleDir;

    /// <summary>How far it leaves to the side of where it was aimed.</summary>
    [FixedRad] public long LaunchingAngleDir;

    /// <summary>The range about that, in which each bullet draws its own way.</summary>
    [FixedRad] public long LaunchingAngleRange;

    /// <summary>How far it turns to the target in a frame, from 0 to 1.</summary>
    [FixedNumber] public long Traceability;

    /// <summary>Whether TraceaCurve steers it in place of Traceability.</summary>
    public bool IsOpenCurve;

    /// <summary>From the progress of the flight to how far it turns to the target in a frame.</summary>
    public CurveLine TraceaCurve = new();

    /// <summary>How much faster it gets in a second, in cells a second.</summary>
    [FixedNumber] public long Acceleration;

    /// <summary>The most cells a second.</summary>
    [FixedNumber] public long MaxSpeed;

    /// <summary>The fewest cells a second.</summary>
    [FixedNumber] public long MinSpeed;

    public override BulletType BulletType => BulletType.Unit;
}

/// <summary>A missile: leaves at an angle, speeds up and steers towards its target.</summary>
[ResMeta(typeof(ResComNavigationBullet))]
public sealed class ComNavigationBullet : ComUnitBullet
{
    private const long AimHeight = 250_000;
    private const long ArrivalSqrDistance = 500_000;
    private const long FinalApproach = 2_200_000;
    private const long DegreesPerRadian = 57_295_791;
    private const long TieBreak = 1_000;

    private long _speed;
    private long _launchDistance;
    private long _aimHeight;

    private ResComNavigationBullet Meta => (ResComNavigationBullet)BulletMeta;

    public override void InitBullet(ref BulletDynamicData data)
    {
        base.InitBullet(ref data);
        _launchDistance = Target?.Entity.Trans.Pos.Distance(Entity.Trans.Pos) ?? 0;
    }

    public override void UpdateFrame()
    {
        Vector2d way = TrackTarget();
        if (LivingTarget != null)
        {
            _aimHeight = AimHeight;
        }

        _speed = MathUtility.Clamp(_speed + PerFrame(Meta.Acceleration), Meta.MinSpeed, Meta.MaxSpeed);
        if (way.SqrMagnitude() < ArrivalSqrDistance)
        {
            HitAndExplode();
        }
        else
        {
            Fly(way, Steering());
        }
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        _speed = MathUtility.Clamp(MoveSpeed, Meta.MinSpeed, Meta.MaxSpeed);
        _launchDistance = 0;
        _aimHeight = 0;

        long spread = FixedMath.FixMul(Meta.LaunchingAngleRange, BattleArea.Random.NextLong(FixedMath.One));
        long heading = Entity.Trans.Angle + Meta.LaunchingAngleDir - Meta.LaunchingAngleRange / 2 + spread;
        Entity.Trans.SetAngle(heading < 0 ? heading + FixedMath.TwoPi : heading, this);
        Entity.Trans.PitchAngle = Meta.LaunchingPitchAngleDir;
    }

    private long Steering()
    {
        if (!Meta.IsOpenCurve)
        {
            return Meta.Traceability;
        }

        long distance = (Target?.Entity.Trans.Pos ?? EndPos).Distance(Entity.Trans.Pos);
        return Meta.TraceaCurve.Evaluate(FixedMath.One - (distance > FinalApproach ? FixedMath.FixDiv(distance, _launchDistance) : 0));
    }

    private void Fly(Vector2d way, long steering)
    {
        ComTransform trans = Entity.Trans;
        var start = trans.Pos.ToVector3d(trans.HeightPos);
        long step = PerFrame(_speed);

        // With the target straight behind, neither side is the nearer one to turn to.
        long degreesOff = FixedMath.FixToLong(FixedMath.FixMul(trans.Angle - way.ToAngle(), DegreesPerRadian));
        if (FixedMath.Abs(degreesOff - 180) <= 1)
        {
            way.x -= TieBreak;
        }

        var direction = Vector2d.Lerp(trans.Direction, way.Normalized, steering);
        Face(direction);
        Move(direction.FixMul(FixedMath.FixMul(step, FixedMath.FixCos(trans.PitchAngle))));
        if (Meta.LaunchingPitchAngleDir == 0)
        {
            return;
        }

        trans.HeightPos += FixedMath.FixMul(step, FixedMath.FixSin(trans.PitchAngle));
        long wanted = FixedMath.FixAsin(FixedMath.FixDiv(_aimHeight - start.z, start.Distance(EndPos.ToVector3d(_aimHeight))));
        trans.PitchAngle = FixedMath.FixLerp(trans.PitchAngle, wanted, steering);
    }
}
