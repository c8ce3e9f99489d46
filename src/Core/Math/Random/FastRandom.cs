namespace Vexmoor.Core;

/// <summary>The match's random source (xorshift64*): the same seed gives the same draws on every client.</summary>
public sealed class FastRandom : IRandom
{
    private const ulong DefaultSeed = 0xFFFF_FFFF_0000_0000;

    /// <summary>The whole state; seeding with it later resumes the sequence from here.</summary>
    public ulong CurrentSeed { get; private set; } = DefaultSeed;

    /// <summary>The last draw, without moving on.</summary>
    public long CurrentRandom => Output(CurrentSeed);

    /// <summary>The first draw from a seed, without a generator.</summary>
    public static long RandomWithSeed(ulong seed) => Output(Step(seed));

    public void InitSeed(ulong seed) => CurrentSeed = seed == 0 ? DefaultSeed : seed;

    public long NextRandom()
    {
        CurrentSeed = Step(CurrentSeed);
        return CurrentRandom;
    }

    private static ulong Step(ulong state)
    {
        state ^= state >> 12;
        state ^= state << 25;
        return state ^ (state >> 27);
    }

    private static long Output(ulong state) => (long)(state * 0x2545_F491_4F6C_DD1D) & long.MaxValue;
}
