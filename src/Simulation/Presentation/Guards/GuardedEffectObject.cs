/*
 * Forwards the calls on an effect object to the real one through Guarded. Around takes a guard
 * from the pool and binds it to a view; Release ends the view and gives the guard back, so one
 * guard serves many effects in turn.
 */
namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of an effect object. It is reused after its release.</summary>
internal sealed class GuardedEffectObject : IEffectObject
{
    private IEffectObject _view;

    public static IEffectObject? Around(IEffectObject view)
    {
        if (view == null)
        {
            return null;
        }

        GuardedEffectObject guard = ObjectPool<GuardedEffectObject>.DefaultAlloc();
        guard._view = view;
        return guard;
    }

    /// <summary>
    /// The anchor is unwrapped first, so the view meets the entity view itself and not its guard.
    /// </summary>
    public void Place(in EffectPlacement placement) =>
        Guarded.Call(static x => x._view.Place(x.placement), (_view, placement: Unguarded.Of(placement)));

    public void SetFacing(long angle) => Guarded.Call(static x => x._view.SetFacing(x.angle), (_view, angle));

    public void AimLines(Vector2d target) => Guarded.Call(static x => x._view.AimLines(x.target), (_view, target));

    public void MoveTowards(Vector2d pos, float share) => Guarded.Call(static x => x._view.MoveTowards(x.pos, x.share), (_view, pos, share));

    public void Release()
    {
        // The view is released first; as its exception is caught, the guard still gets back to the
        // pool.
        Guarded.Call(static view => view.Release(), _view);
        ObjectPool<GuardedEffectObject>.DefaultRecycle(this);
    }
}
