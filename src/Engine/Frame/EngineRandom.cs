namespace Vexmoor.Engine;

/// <summary>Chance for what is shown and heard. A match never draws from it.</summary>
public static class EngineRandom
{
    private static Random _source = new();

    /// <summary>From 0 up to, without, 1.</summary>
    public static float Value => _source.NextSingle();

    public static void Seed(int seed) => _source = new Random(seed);

    /// <summary>Without <paramref name="max"/>; equal ends give the lower.</summary>
    public static int Range(int min, int max) => max > min ? _source.Next(min, max) : min;

    public static float Range(float min, float max) => min + (max - min) * Value;
}
