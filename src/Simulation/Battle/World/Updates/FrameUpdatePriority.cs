namespace Vexmoor.Simulation;

/// <summary>When in a board's frame something is updated; lower runs earlier.</summary>
public enum FrameUpdatePriority
{
    Pre,
    Begin,
    Common,
    Buff,
    Unit,
    Weapon,
    Bullet,
    Move,
    MoveInterpolation,
    GamePlay,
    Physics,
    Late,
    Post,
    Transform,
    PostPhysics,
    TerrainHandle,
    AI,
    End,
    Count,
}
