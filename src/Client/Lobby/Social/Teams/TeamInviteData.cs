namespace Vexmoor.Client;

/// <summary>An invitation that the player has got.</summary>
public sealed record TeamInviteData(string InviteUserId, uint TeamId, PVPMODE Mode)
{
    /// <summary>Since when the player can answer it, in real seconds since the game's start.</summary>
    public double InviteTime { get; set; } = Time.Real;

    /// <summary>The popup has shown it.</summary>
    public bool IsShown { get; set; }

    public bool IsValid(float LifeTime) => Time.Real - InviteTime < LifeTime;
}
