namespace Vexmoor.Server;

/// <summary>What a player allows others to do.</summary>
[Stored("privacy")]
public sealed class Privacy
{
    /// <summary>Who may see the player's past matches.</summary>
    public HISTORYPVPSHOWPERMISSION History { get; set; }
}
