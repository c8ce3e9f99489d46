namespace Vexmoor.Engine;

/// <summary>One playback of an effect: everything that the formulas of its particles depend on.</summary>
public sealed class EffectRun
{
    private const int NodeCount = (int)EffectNode.Start + 1;

    private readonly PathHistory?[] _paths = new PathHistory[NodeCount * 2];

    public ParticleEffect Effect { get; private set; } = null!;

    /// <summary>Seconds since its start.</summary>
    public float Age { get; internal set; }

    public EffectAxes Axes { get; internal set; } = EffectAxes.World;

    internal float StopAge { get; set; }

    internal int Seed { get; private set; }

    /// <summary>It shows fewer particles.</summary>
    internal bool IsWeak { get; private set; }

    /// <summary>The length of one unit of the effect in the world, before its own size.</summary>
    internal float Unit { get; set; } = 1;

    internal float Size { get; set; } = 1;

    /// <summary>How high the ground lies along the upward axis.</summary>
    internal float Floor { get; set; }

    internal Rect? Field { get; set; }

    internal EffectSide Side { get; set; }

    internal int Quality { get; set; }

    internal Color Tint { get; set; } = Color.White;

    /// <summary>1 until a loop is stopped, then falling to 0.</summary>
    internal float Fade =>
        Effect.Timing is { Loops: true, FadeOut: > 0 and var seconds } && Age > StopAge ? 1 - ((Age - StopAge) / seconds) : 1;

    internal bool IsOver =>
        Effect.Timing.Loops ? Fade <= 0 || Age > StopAge + Effect.Duration + Effect.Timing.FadeOut : Age >= Effect.Duration;

    /// <summary>The particles of a layer that are alive now.</summary>
    public LivingParticles Living(int layer) => new(this, layer);

    internal void Start(ParticleEffect effect, int seed, bool isWeak)
    {
        Effect = effect;
        Seed = seed;
        IsWeak = isWeak;
        Age = 0;
        StopAge = float.PositiveInfinity;
        foreach (PathHistory? path in _paths)
        {
            path?.Clear();
        }

        foreach (EffectPlace place in effect.Places)
        {
            PathOf(place).Reserve(effect.Memory);
        }
    }

    /// <summary>Goes on with a changed recipe.</summary>
    internal void Replace(ParticleEffect effect) => Effect = effect;

    internal PathHistory PathOf(EffectPlace place) => _paths[(int)place.Node + (place.IsOnTarget ? NodeCount : 0)] ??= new PathHistory();

    internal float HeightOf(Vector3 point) => Vector3.Dot(point, Axes.Up) - Floor;

    internal Color ColorAt(ColorKey[] keys, float when)
    {
        int next = 0;
        while (next < keys.Length && keys[next].When < when)
        {
            next++;
        }

        if (next == 0 || next == keys.Length)
        {
            return keys.Length == 0 ? Color.White : ColorOf(keys[Math.Min(next, keys.Length - 1)]);
        }

        (ColorKey from, ColorKey to) = (keys[next - 1], keys[next]);
        return Color.Lerp(ColorOf(from), ColorOf(to), (when - from.When) / (to.When - from.When));
    }

    private Color ColorOf(in ColorKey key) =>
        key.Source == ColorSource.Own ? key.Color : EffectAtlas.Shared.ColorOf(key.Source, Side, Quality);
}
