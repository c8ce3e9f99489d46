namespace Vexmoor.Simulation;

/// <summary>A chance that grows with every miss and starts over at a success, so that streaks are rare.</summary>
public struct PseudoRandomChance(long probability, long misses = 0)
{
    private readonly long _baseChance = BattleConst.GetPseudorandomBaseProb(probability);
    private long _misses = misses;

    /// <summary>Always draws once.</summary>
    public bool Roll(FastRandom random)
    {
        bool success = random.Roll(_baseChance * ++_misses);
        if (success)
        {
            _misses = 0;
        }

        return success;
    }
}
