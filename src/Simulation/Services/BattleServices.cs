namespace Vexmoor.Simulation;

/// <summary>What a thread's matches need from outside. The host sets its own forms at start; the defaults serve a run without one.</summary>
public static class BattleServices
{
    [field: ThreadStatic]
    public static IRecordFiles Records { get => field ??= new MemoryRecordFiles(); set; }

    [field: ThreadStatic]
    public static IBattleTexts Texts { get => field ??= new KeyTexts(); set; }

    [field: ThreadStatic]
    public static IMatchClock Clock { get => field ??= new ManualClock(); set; }

    /// <summary>The line to the battle server; a network match reads it once, when it is initialised.</summary>
    [field: ThreadStatic]
    public static IBattleConnection? Connection { get; set; }
}
