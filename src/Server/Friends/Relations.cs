namespace Vexmoor.Server;

/// <summary>Whom a player follows, is followed by and has blocked. Each list holds ids, the oldest first.</summary>
[Stored("relations")]
public sealed class Relations
{
    public List<string> Follows { get; } = [];

    public List<string> Fans { get; } = [];

    /// <summary>Those of the fans who came while the player was away, until the next login has told of them.</summary>
    public List<string> NewFans { get; } = [];

    public List<string> Blocked { get; } = [];

    public bool Blocks(string id) => Blocked.Contains(id);

    public bool IsMutual(string id) => Follows.Contains(id) && Fans.Contains(id);
}
