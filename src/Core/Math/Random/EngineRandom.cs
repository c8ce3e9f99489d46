namespace Vexmoor.Core;

/// <summary>Random numbers for what is shown and heard. It differs between clients, so a match never draws from it.</summary>
public sealed class EngineRandom : IRandom
{
    public static EngineRandom Default { get; } = new();

    /// <summary>At least 0 and less than 1.</summary>
    public static float Value => Generator.NextSingle();

    [field: ThreadStatic]
    private static Random Generator { get => field ??= new(); set; }

    public static void Seed(int seed) => Generator = new Random(seed);

    /// <summary><paramref name="max"/> is exclusive; equal bounds give the lower one.</summary>
    public static int Range(int min, int max) => max > min ? Generator.Next(min, max) : min;

    public static float Range(float min, float max) => min + (max - min) * Value;

    public long NextRandom() => Generator.NextInt64(uint.MaxValue);
}
