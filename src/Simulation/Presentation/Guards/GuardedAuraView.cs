/*
 * Passes each call on an aura's ring through Guarded, which catches what the ring throws; Around
 * keeps null as null, so a caller can still tell that no ring exists.
 */
namespace Vexmoor.Simulation;

/// <summary>Catches and logs the exceptions of an aura's view.</summary>
internal sealed class GuardedAuraView(IAuraView view) : IAuraView
{
    public static IAuraView? Around(IAuraView view) => view == null ? null : new GuardedAuraView(view);

    public void Show(uint campId) => Guarded.Call(static x => x.view.Show(x.campId), (view, campId));

    public void Hide() => Guarded.Call(static view => view.Hide(), view);

    public void Release() => Guarded.Call(static view => view.Release(), view);
}
