namespace Vexmoor.Client;

/// <summary>An invitation that the player has got.</summary>
public sealed record TeamInviteData(string InviteUserId, uint TeamId, PVPMODE Mode)
{
    /// <summary>When it came, in real seconds since the game's start.</summary>
    public double InviteTime { get; } = Time.Real;

    public bool IsValid(float LifeTime) => Time.Real - InviteTime < LifeTime;
}
