/*
 * Passes both ways of ending a wind-up's picture through Guarded; Around wraps a view once at its
 * making and answers null for null.
 */
namespace Vexmoor.Simulation;

/// <summary>A wind-up's picture whose faults stay its own.</summary>
internal sealed class GuardedPreCastEffect(IPreCastEffect view) : IPreCastEffect
{
    public static IPreCastEffect Around(IPreCastEffect view) => view == null ? null : new GuardedPreCastEffect(view);

    public void Remove() => Guarded.Call(static view => view.Remove(), view);

    public void ReleaseAfter(float seconds) => Guarded.Call(static x => x.view.ReleaseAfter(x.seconds), (view, seconds));
}
