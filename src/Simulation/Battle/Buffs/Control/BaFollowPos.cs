/*
 * Copies the main source's position to the owner whenever the source's PosChangeDelg fires. Follow
 * keeps a single subscription: start and refresh move it to the present main source, and stop
 * passes null, which only unsubscribes.
 */
namespace Vexmoor.Simulation;

public sealed class BaFollowPosMeta;

/// <summary>Puts the owner on the position of the buff's main source whenever that moves.</summary>
[ResMeta(typeof(BaFollowPosMeta))]
public sealed class BaFollowPos : BuffAction<BaFollowPosMeta>
{
    private readonly Action<Vector2d, Vector2d, TransformType, object> _onMove;
    private PoolObjectHandle<Entity> _followed;

    public BaFollowPos() => _onMove = OnMove;

    public override void OnRefresh() => Follow(Buff.MainSource);

    protected override void OnStart() => Follow(Buff.MainSource);

    protected override void OnStop() => Follow(null);

    private void Follow(Entity entity)
    {
        Entity followed = _followed.Value;
        _followed = entity;
        // A refresh with the same source ends here; otherwise OnMove would be subscribed twice.
        if (followed == entity)
        {
            return;
        }

        if (followed?.Trans is { } old)
        {
            old.PosChangeDelg -= _onMove;
        }

        if (entity?.Trans is { } transform)
        {
            transform.PosChangeDelg += _onMove;
        }
    }

    private void OnMove(Vector2d pos, Vector2d delta, TransformType type, object causer)
    {
        // Moving the owner can set off further moves, as when two owners follow each other, so the
        // step is skipped when TryEnterNested refuses.
        if (IsActive && Area is var area && area.TryEnterNested())
        {
            Owner.Trans.SetPosition(pos, TransformType.Lock, null);
            area.ExitNested();
        }
    }
}
