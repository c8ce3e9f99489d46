namespace Vexmoor.Client;

/// <summary>
/// The model of a bullet. The simulation moves a bullet in a few long steps; the shot that is seen flies evenly between them,
/// out of its shooter's weapon and in a bow. After the bullet's end it lingers, so that its trail can fade.
/// </summary>
public sealed class BulletPerformer : DelayDestroyPerformer, IUpdate
{
    /// <summary>Fields after which a shot has come from the weapon onto the bullet's own way.</summary>
    private const float MuzzleReach = 1.2f;

    public EffectPlayer? Shot;

    /// <summary>How high it rises on a way of three fields or more.</summary>
    public float Arch;

    private Vector3 _drift;
    private Vector3 _muzzleOffset;
    private Vector3 _legStart;
    private Vector3 _lastStep;
    private ComUnit? _legTarget;
    private float _secondsSinceStep;

    private ComUnit? Target => (Entity!.Bullet as ComUnitBullet)?.Target;

    private Vector3 Velocity => Entity!.Trans.Direction.ToVector3Xzy() * FixedMath.FixToFloat(Entity.Attr.GetAttrValue(AttrType.MoveSpeed));

    public override bool OnDetachEntity()
    {
        if (!base.OnDetachEntity())
        {
            return false;
        }

        Shot?.Stop();
        _drift = Entity!.Bullet is ComDirectionBullet ? Velocity : Vector3.Zero;
        return true;
    }

    public override void UpdatePresentation()
    {
        if (Shot == null)
        {
            return;
        }

        Vector3 step = Entity!.Trans.ScenePos3D;
        _secondsSinceStep = step == _lastStep ? Math.Min(_secondsSinceStep + Time.Delta, Entity.BattleArea.MsPerFrame / 1000f) : 0;
        if (Target != _legTarget)
        {
            // Only the way to the first target begins at the weapon.
            _muzzleOffset = _legTarget == null ? _muzzleOffset : Vector3.Zero;
            _legTarget = Target;
            _legStart = _lastStep;
        }

        _lastStep = step;

        Vector3 ahead = Velocity * _secondsSinceStep;
        Vector3 goal = Target?.Entity.PerformerCtrl.Pos ?? step + ahead;
        var place = Vector3.MoveTowards(step, goal with { Y = step.Y }, ahead.Length());
        float flown = Vector3.Distance(_legStart, place), way = flown + Vector3.Distance(place, goal with { Y = step.Y });
        float share = way > 0 ? flown / way : 0;
        place.Y += Arch * Math.Min(1, way / 3) * 4 * share * (1 - share);
        Shot.Transform.Position =
            Entity.BattleArea.Art.ArtRoot.TransformPoint(place + _muzzleOffset * Mathf.Clamp01(1 - flown / MuzzleReach));
    }

    public void Update()
    {
        if (Entity == null)
        {
            Transform.LocalPosition += _drift * Time.Delta;
        }
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        _drift = Vector3.Zero;
        _legTarget = null;
        _secondsSinceStep = 0;
        _lastStep = Entity!.Trans.ScenePos3D;
        _legStart = _lastStep = Entity.Bullet?.StartPos.ToVector3Xzy(_lastStep.Y) ?? _lastStep;
        _muzzleOffset = MuzzleOffset(Entity.DirectOwner);
        if (Shot != null)
        {
            BattleEffect.Aim(Shot.SceneObject, Entity);
        }
    }

    /// <summary>None for what rolls along the ground or starts away from its owner.</summary>
    private Vector3 MuzzleOffset(Entity? shooter)
    {
        if (shooter?.Unit == null || _legStart.Y <= 0)
        {
            return Vector3.Zero;
        }

        Vector3 offset = shooter.PerformerCtrl.GetAttachPos(EffectAttachPos.WeaponEft1) - _legStart;
        return offset.Length() < MuzzleReach ? offset : Vector3.Zero;
    }
}
