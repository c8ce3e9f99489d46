namespace Vexmoor.Simulation;

/// <summary>Names of the animations that every piece has.</summary>
public sealed class ChessmanAnimConfig
{
    /// <summary>When it appears.</summary>
    public string BornAnimName = "born";

    /// <summary>While it hangs on the pointer.</summary>
    public string CatchAnimName = "catch";

    /// <summary>While it could gain a star.</summary>
    public string ExciteAnimName = "excite";

    /// <summary>When it has gained one.</summary>
    public string UpgradeAnimName = "upgrade";
}
