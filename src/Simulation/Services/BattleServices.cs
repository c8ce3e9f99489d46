namespace Vexmoor.Simulation;

/// <summary>What the simulation needs from outside. The host sets its own forms at start; the defaults serve a run without one.</summary>
public static class BattleServices
{
    public static IRecordFiles Records { get; set; } = new MemoryRecordFiles();

    public static IBattleTexts Texts { get; set; } = new KeyTexts();

    public static IMatchClock Clock { get; set; } = new ManualClock();

    /// <summary>The line to the battle server; a network match reads it once, when it is initialised.</summary>
    public static IBattleConnection? Connection { get; set; }
}
