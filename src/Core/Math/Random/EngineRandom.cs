namespace Vexmoor.Core;

/// <summary>A random source seeded from the clock. It differs between clients, so a match never draws from it.</summary>
public sealed class EngineRandom : IRandom
{
    private static EngineRandom? _default;

    private readonly Random _generator = new((int)DateTime.Now.Ticks);

    public static EngineRandom Default => _default ??= new EngineRandom();

    public long NextRandom() => _generator.NextInt64(uint.MaxValue);
}
