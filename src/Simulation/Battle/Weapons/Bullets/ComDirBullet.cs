/*
 * Moves a bullet along a direction fixed at launch. UpdateFrame handles only flight and range;
 * hits come separately through the physics component's collision event, which is subscribed while
 * the component is initialised. Either way can end the bullet through ProcessExplode.
 */
namespace Vexmoor.Simulation;

public sealed class ResDirBullet : ResMetaBullet
{
    public override BulletType BulletType => BulletType.Direction;
}

/// <summary>Flies straight for the length of its attack distance and hits the units that its body touches.</summary>
[ResMeta(typeof(ResDirBullet))]
[RequireCom(typeof(ComPhysics2D))]
public sealed class ComDirBullet : ComDirectionBullet
{
    private readonly Action<Entity, CollisionPair> _onCollisionEntity;
    private Vector2d _direction;

    public ComDirBullet()
    {
        _onCollisionEntity = OnCollisionEntity;
    }

    public override void InitBullet(ref BulletDynamicData data)
    {
        base.InitBullet(ref data);
        StartPos = Entity.Trans.Pos;

        // Fired at its own place it would never get anywhere, and so never end.
        if (data.TargetDirAxis.Normalized != Vector2d.Zero)
        {
            _direction = data.TargetDirAxis.Normalized;
        }

        Face(_direction);
    }

    public override void UpdateFrame()
    {
        // The range is checked before the move, so the bullet may overshoot by part of a step:
        // with range 5 and steps of 0.4 it goes from 4.8 to 5.2 and explodes a frame later.
        if (Entity.Trans.Pos.SqrDistance(StartPos) < FixedMath.FixSquare(Entity.Attr.GetAttrValue(AttrType.AttackDistance)))
        {
            Move(_direction.FixMul(PerFrame(MoveSpeed)));
        }
        else
        {
            ProcessExplode(null);
        }
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        // Serves as the fallback when InitBullet gets a zero direction.
        _direction = Entity.Trans.Direction;
        base.OnInitialize(resMeta, createInfo);
        Entity.Physics2D?.EntityCollisionEvent += _onCollisionEntity;
    }

    protected override void OnUninitialize()
    {
        Entity.Physics2D?.EntityCollisionEvent -= _onCollisionEntity;
        base.OnUninitialize();
    }

    private void OnCollisionEntity(Entity other, CollisionPair pair)
    {
        if (pair.Status != CollisionStatus.Enter || !other.IsActiveEntity() || !Entity.IsActiveEntity() || !MayHit(other))
        {
            return;
        }

        // Entered before the hit, so the volley's other bullets pass this unit by, even if it
        // dodges.
        Group?.TriggerList.Add(other.Unit);
        ProcessHitUnit(other.Unit, _direction.ToAngle());
        if (!BulletMeta.CheckFlag(BulletFlag.DontDestroyOnHit))
        {
            ProcessExplode(other);
        }
    }

    /// <summary>
    /// Without a group the list test passes, as null is not true.
    /// </summary>
    private bool MayHit(Entity other)
    {
        return other.Unit != null && other.Unit != IgnoreTarget.Value && other != Entity.DirectOwner
            && Group?.TriggerList.Contains(other.Unit) != true
            && TargetFilter.Check(BulletMeta.TgtFilter, BattleArea, Entity, other);
    }
}
