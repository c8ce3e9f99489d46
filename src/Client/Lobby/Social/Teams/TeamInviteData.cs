namespace Vexmoor.Client;

/// <summary>An invitation that the player has got.</summary>
public sealed record TeamInviteData(string InviteUserId, uint TeamId, PVPMODE Mode)
{
    /// <summary>Since when the player can answer it, in real seconds since the game's start. None while it waits for the hall.</summary>
    public double? InviteTime { get; set; }

    public bool IsValid(float LifeTime) => InviteTime == null || Time.Real - InviteTime < LifeTime;
}
