namespace Vexmoor.Server;

/// <summary>What a player may write, and who may write to them. Times are seconds since 1970.</summary>
[Stored("chat")]
public sealed class ChatAccount
{
    public bool AllowsPrivateLines { get; set; } = true;

    public long MutedUntil { get; set; }

    public long NextWorldLine { get; set; }

    public long NextInvitation { get; set; }

    /// <summary>The player may not write to everybody, in the town or at a table.</summary>
    public bool IsMuted(long nowSeconds) => nowSeconds < MutedUntil;
}

public sealed record WaitingLine(string SenderId, string Content, uint EmotionId);

/// <summary>Private lines that came while the player was away, the oldest first.</summary>
[Stored("chat-inbox")]
public sealed class ChatInbox
{
    public List<WaitingLine> Lines { get; } = [];
}

public sealed record ChatReport(long Time, string ReporterId, string PlayerId, string Content);

/// <summary>The newest reports, for the operator. Kept for the world.</summary>
[Stored("chat-reports")]
public sealed class ChatReports
{
    public List<ChatReport> Reports { get; } = [];
}
