namespace Vexmoor.Engine;

public static class Liveness
{
    /// <summary>The object, or null when it was destroyed, so that <c>?.</c> and <c>??</c> can follow.</summary>
    public static T? IfAlive<T>(this T? target)
        where T : EngineObject => target is { IsAlive: true } ? target : null;
}
