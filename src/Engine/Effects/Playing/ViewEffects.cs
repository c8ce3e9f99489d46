namespace Vexmoor.Engine;

/// <summary>What the effects that were submitted to a queue add up to.</summary>
internal sealed class ViewEffects
{
    /// <summary>A strip counts as one.</summary>
    public int Particles { get; set; }

    public Vector2 Shake { get; private set; }

    /// <summary>How far away the last one that shakes is.</summary>
    public float ShakeDepth { get; private set; }

    public void AddShake(Vector2 offset, float depth) => (Shake, ShakeDepth) = (Shake + offset, Math.Max(depth, 1));

    public void Clear() => (Particles, Shake, ShakeDepth) = (0, default, 0);
}
