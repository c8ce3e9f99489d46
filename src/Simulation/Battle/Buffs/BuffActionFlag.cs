namespace Vexmoor.Simulation;

/// <summary>The kinds of hindrance that an action can be; whole kinds can be forbidden and asked for.</summary>
[Flags]
public enum BuffActionFlag
{
    /// <summary>Anything that keeps the owner from acting as it wants.</summary>
    Ctrl = 1,

    /// <summary>What keeps it from walking.</summary>
    MoveLimit = 2,

    /// <summary>What slows it.</summary>
    SlowDown = 4,
}
