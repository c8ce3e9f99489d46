namespace Vexmoor.Simulation;

/// <summary>The standings of a match, best camp first, with its statistics.</summary>
public sealed class BattleResultData
{
    public readonly List<CSDTCampData> TeamResult = [];
    public CSDTPvpStat Stat = new();
    public uint WinCamp;

    /// <summary>0 for the first place, and for a camp that is not listed.</summary>
    public uint GetRank(uint camp) => TeamResult.Find(entry => entry.Camp == camp)?.Rank ?? 0;
}
