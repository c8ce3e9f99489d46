/*
 * Gives back the view inside a guard, and a view that is not guarded, or null, as it is.
 */
namespace Vexmoor.Simulation;

/// <summary>Unwraps the guarded views that the rules hold.</summary>
public static class Unguarded
{
    public static IAreaView Of(IAreaView view) => (view as GuardedAreaView)?.Inner ?? view;

    public static IEntityView Of(IEntityView view) => (view as GuardedEntityView)?.Inner ?? view;

    /// <summary>
    /// The result is a changed copy; the caller's placement keeps its guarded anchor.
    /// </summary>
    internal static EffectPlacement Of(in EffectPlacement placement) => placement with { Anchor = Of(placement.Anchor) };

    internal static LineEnd Of(in LineEnd end) => end with { Anchor = Of(end.Anchor) };
}
