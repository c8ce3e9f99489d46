namespace Vexmoor.Engine;

/// <summary>
/// Moves all playing effects on, after everything else has moved. It keeps them within a budget and shakes the main camera.
/// </summary>
public static class EffectDirector
{
    private const int WeakAbove = 1500;
    private const int NoFillersAbove = 2000;
    private const float StrongestShake = 0.12f;

    private static readonly List<ParticleSystem> Playing = [];
    private static readonly List<ParticleSystem> Walked = [];
    private static Camera? _shaken;
    private static int _counted;
    private static Vector2 _shake;
    private static float _shakeDepth;

    static EffectDirector() => FrameLoop.Add(FramePhase.Layout, Advance);

    /// <summary>For people who want no camera shake.</summary>
    public static bool LessMotion { get; set; }

    /// <summary>How many particles were drawn in the last frame; a strip counts as one.</summary>
    public static int ParticleCount { get; private set; }

    internal static bool StartsWeak => Quality.IsWeak || ParticleCount > WeakAbove;

    internal static bool LeavesOutFillers => ParticleCount > NoFillersAbove;

    internal static void Add(ParticleSystem system) => Playing.Add(system);

    internal static void Remove(ParticleSystem system) => Playing.Remove(system);

    /// <summary>Adds up what the cameras draw in a frame.</summary>
    internal static void Count(ViewEffects drawn)
    {
        _counted += drawn.Particles;
        if (drawn.Shake != default)
        {
            (_shake, _shakeDepth) = (_shake + drawn.Shake, drawn.ShakeDepth);
        }
    }

    private static void Advance()
    {
        (ParticleCount, _counted) = (_counted, 0);
        Walked.AddRange(Playing);
        foreach (ParticleSystem system in Walked)
        {
            system.Advance(Time.Delta);
        }

        Walked.Clear();
        _shaken?.Shake = default;
        _shaken = LessMotion || _shake == default ? null : Camera.Main;
        _shaken?.Shake = _shake * Math.Min(1, StrongestShake / _shake.Length());
        _shaken?.ShakeDepth = _shakeDepth;
        _shake = default;
    }
}
