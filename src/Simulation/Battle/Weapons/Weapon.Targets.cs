/*
 * Finds and checks the target of an attack. ChooseTarget runs before each attack and prefers a
 * locked target, then one that the holder's modifier proposes, then the nearest in reach;
 * CheckTarget is asked again during the wind-up. The sensor that supplies candidates exists only
 * while the weapon is equipped, and follows the attack distance.
 */
namespace Vexmoor.Simulation;

// Who is in reach. Candidates come from a sensor that the collision world keeps, not from a scan of all units.
public abstract partial class Weapon
{
    private readonly Action<long, long, Entity> _onAtkDistChange;
    private PoolObjectHandle<ComUnit> _curTarget;
    private BaseAttr _atkDistAttr;
    private SimCollider _sensor;

    protected Weapon()
    {
        _onAtkDistChange = OnAtkDistChange;
    }

    public ComUnit? CurTarget => _curTarget.Value;

    /// <summary>
    /// Passes no current target and stores nothing, so asking does not change whom the weapon
    /// attacks.
    /// </summary>
    public bool CanFindTarget => SelectNearestTarget(null) != null;

    /// <summary>
    /// One smallest step above the squared reach, so that the strict comparisons still accept a
    /// unit exactly at the edge.
    /// </summary>
    private long ReachBound => FixedMath.FixSquare(_atkDistAttr.Value) + 1;

    private static bool CanAttack(ComUnit unit) => unit.IsAlive && !unit.Entity.Abnormity.Check(EntityAbnormityType.ForbidSelection);

    private long SqrDistance(ComUnit unit) => unit.Entity.Trans.Pos.SqrDistance(Entity.Trans.Pos);

    private bool CheckTarget(ComUnit unit) => unit != null && SqrDistance(unit) < ReachBound && CanAttack(unit);

    private bool ChooseTarget()
    {
        ComUnit holder = Entity.Unit;
        if (holder?.LockTarget is { } taunter)
        {
            // A locked target out of reach or not selectable means no attack at all, not a switch
            // to another unit.
            if (!CheckTarget(taunter))
            {
                return false;
            }

            _curTarget = taunter;
            return true;
        }

        ComUnit target = null;
        holder?.OnFindTargetModifier(ref target);
        // The modifier's proposal, which may be null, must pass the same check as others; failing
        // that, the nearest unit is sought.
        if (!CheckTarget(target))
        {
            target = SelectNearestTarget(CurTarget);
        }

        _curTarget = target;
        holder?.CurrentAttackTarget = target;
        return target != null;
    }

    /// <summary>The current target stays unless another is strictly nearer.</summary>
    private ComUnit? SelectNearestTarget(ComUnit current)
    {
        ComUnit nearest = CheckTarget(current) ? current : null;
        if (_sensor == null)
        {
            return nearest;
        }

        // Starting from the current target's distance keeps it in a tie and avoids needless
        // switching; without one, the reach is the limit.
        long best = nearest != null ? SqrDistance(nearest) : ReachBound;
        foreach (Entity contact in _sensor.GetContactObjects<Entity>())
        {
            if (contact.Unit is not { } unit)
            {
                continue;
            }

            long distance = SqrDistance(unit);
            if (distance < best && CanAttack(unit))
            {
                (nearest, best) = (unit, distance);
            }
        }
        return nearest;
    }

    private void AddSensor()
    {
        _sensor = Entity.Physics2D?.AddSensor(_atkDistAttr.Value, (uint)PhysicsLayer.Unit, CampCheckType.EnemyCamp, true);
        // Paired with the removal in RemoveSensor; a second subscription would outlive the sensor.
        _atkDistAttr.ValueUpdateDelg += _onAtkDistChange;
    }

    private void RemoveSensor()
    {
        _atkDistAttr.ValueUpdateDelg -= _onAtkDistChange;
        Entity.Physics2D?.RemoveSensor(_sensor);
        _sensor = null;
    }

    private void OnAtkDistChange(long oldValue, long newValue, Entity causer)
    {
        if (_sensor?.Shape is not ShapeCircle circle)
        {
            return;
        }

        // Without the new radius, a longer reach would miss units beyond the old circle, though
        // ReachBound already admits them.
        circle.BaseRadius = newValue;
        _sensor.UpdateTransform();
        _sensor.SetDirty();
    }
}
