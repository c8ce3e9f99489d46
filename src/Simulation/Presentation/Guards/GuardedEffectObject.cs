namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of an effect object.</summary>
internal sealed class GuardedEffectObject(IEffectObject view) : IEffectObject
{
    public static IEffectObject Around(IEffectObject view) => view == null ? null : new GuardedEffectObject(view);

    public void Place(in EffectPlacement placement) =>
        Guarded.Call(static x => x.view.Place(x.placement), (view, placement: Unguarded.Of(placement)));

    public void SetFacing(long angle) => Guarded.Call(static x => x.view.SetFacing(x.angle), (view, angle));

    public void AimLines(Vector2d target) => Guarded.Call(static x => x.view.AimLines(x.target), (view, target));

    public void MoveTowards(Vector2d pos, float share) => Guarded.Call(static x => x.view.MoveTowards(x.pos, x.share), (view, pos, share));

    public void Release() => Guarded.Call(static view => view.Release(), view);
}
