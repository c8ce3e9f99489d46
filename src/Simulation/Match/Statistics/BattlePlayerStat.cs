/*
 * Keeps one player's rounds in a list and derives the match totals from it on each request.
 * GetRoundStat makes the entries, and ToCsRoundStat turns them into the report through
 * RoundReport.
 */
namespace Vexmoor.Simulation;

/// <summary>What happened to one player, round by round.</summary>
public sealed class BattlePlayerStat
{
    /// <summary>Round r stands at index r - 1.</summary>
    public List<BattlePlayerRoundStat> RoundStats { get; } = [];

    public int FailRoundCount => CountRounds(WINTYPE.WINTYPE_FAIL);

    public int WindRound => CountRounds(WINTYPE.WINTYPE_WIN);

    /// <summary>The last round recorded to its end.</summary>
    public int FinishRound => RoundStats.Count - (RoundStats is [.., { Phase: < PlayerRoundStatPhase.RoundEnd }] ? 1 : 0);

    public int SumKillNum => RoundStats.Sum(round => round.KillNum);

    public int SumBeAttackNum => RoundStats.Sum(round => round.BeAttackNum);

    /// <summary>All gold gained, except by selling.</summary>
    public uint SumGainMoney =>
        (uint)RoundStats.SelectMany(round => round.GainMoneyDict).Where(gain => gain.Key != MONEYSOURCE.SELL_CHESS).Sum(gain => gain.Value);

    public BattlePlayerRoundStat? GetRoundStat(int round, bool autoCreate)
    {
        // Fills gaps too, so that each round keeps its index: asking for round 3 with one entry
        // adds two.
        while (autoCreate && RoundStats.Count < round)
        {
            RoundStats.Add(new BattlePlayerRoundStat());
        }

        // Round 0 and rounds not created give null.
        return round >= 1 && round <= RoundStats.Count ? RoundStats[round - 1] : null;
    }

    public CSDTRound ToCsRoundStat() => new() { List = { RoundStats.Select((stat, index) => RoundReport.Of(stat, index + 1)) } };

    /// <summary>
    /// An unfinished round is left out, as its result may not be set yet.
    /// </summary>
    private int CountRounds(WINTYPE result) =>
        RoundStats.Count(round => round.Phase == PlayerRoundStatPhase.RoundEnd && round.RoundResult == result);
}
