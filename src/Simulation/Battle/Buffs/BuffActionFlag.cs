namespace Vexmoor.Simulation;

/// <summary>The kinds of hindrance that an action can be; whole kinds can be forbidden and asked for.</summary>
[Flags]
public enum BuffActionFlag
{
    Ctrl = 1,
    MoveLimit = 2,
    SlowDown = 4,
}
