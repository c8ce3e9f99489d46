namespace Vexmoor.Client;

/// <summary>Makes up how far each bot has loaded: by fits and starts, and done when the person who sets the pace is.</summary>
internal sealed class BotProgress(FastRandom random)
{
    private readonly Dictionary<uint, (int Low, int High)> _ranges = [];

    public static void Reseed(FastRandom random) => random.InitSeed((ulong)random.NextRandom());

    public uint Next(uint botId, uint pace)
    {
        (int low, int high) = _ranges.GetValueOrDefault(botId);
        Reseed(random);
        (low, high) = pace switch
        {
            90 or >= 100 => (100, 100),
            > 90 => (90, low + random.NextInt(1, 10)),
            _ => (low, high == 0 ? 50 : random.NextInt(high, high + 10)),
        };
        int value = random.NextInt(low, high);
        _ranges[botId] = (Math.Max(low, value), high);
        return (uint)Math.Clamp(value, 0, 100);
    }
}
