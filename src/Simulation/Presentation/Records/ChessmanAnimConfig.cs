namespace Vexmoor.Simulation;

/// <summary>Names of the animations that every piece has.</summary>
public sealed class ChessmanAnimConfig
{
    public string BornAnimName = "born";
    public string CatchAnimName = "catch";
    public string ExciteAnimName = "excite";
    public string UpgradeAnimName = "upgrade";
}
