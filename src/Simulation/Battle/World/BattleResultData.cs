namespace Vexmoor.Simulation;

/// <summary>The standings of a match, best camp first, with its statistics.</summary>
public sealed class BattleResultData
{
    public readonly List<CSDTCampData> TeamResult = [];
    public CSDTPvpStat Stat = new();
    public uint WinCamp;
}
