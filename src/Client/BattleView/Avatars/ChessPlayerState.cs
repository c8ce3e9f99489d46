namespace Vexmoor.Client;

/// <summary>What an avatar is doing.</summary>
public enum ChessPlayerState
{
    Idle,
    IdleShow,
    Death,

    /// <summary>A gesture that a walk may break off.</summary>
    Anim,

    /// <summary>A gesture during which it does not walk.</summary>
    ForceAnim,
    ForceMove,
    PauseMove,
}
