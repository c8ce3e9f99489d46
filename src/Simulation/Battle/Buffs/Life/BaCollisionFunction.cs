/*
 * Listens to the owner's collision event from start to stop and runs Meta.Fn on the other entity
 * when a contact begins and the filters let it pass. For an owner without Physics2D nothing is
 * subscribed, so the action has no effect.
 */
namespace Vexmoor.Simulation;

public sealed class BaCollisionFunctionMeta
{
    /// <summary>Who counts: those that pass all of these.</summary>
    public TargetFilterRes[] Filter;

    /// <summary>What runs.</summary>
    public FunctionRes[] Fn;
}

/// <summary>Runs functions from the owner on each entity that it begins to touch.</summary>
[ResMeta(typeof(BaCollisionFunctionMeta))]
public sealed class BaCollisionFunction : BuffAction<BaCollisionFunctionMeta>
{
    private readonly Action<Entity, CollisionPair> _onContact;

    public BaCollisionFunction() => _onContact = OnContact;

    protected override void Warmup(BaCollisionFunctionMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    protected override void OnStart()
    {
        if (Owner.Physics2D is { } physics)
        {
            physics.EntityCollisionEvent += _onContact;
        }
    }

    protected override void OnStop()
    {
        if (Owner.Physics2D is { } physics)
        {
            physics.EntityCollisionEvent -= _onContact;
        }
    }

    private void OnContact(Entity other, CollisionPair pair)
    {
        // Only Enter counts, so a contact that lasts runs the functions once. IsActive is checked
        // because an event call already under way still reaches handlers that were removed during
        // it.
        if (IsActive && pair.Status == CollisionStatus.Enter && TargetFilter.Check(Meta.Filter, Area, Owner, other))
        {
            Function.ExecFunction(Meta.Fn, Area, Owner, other);
        }
    }
}
