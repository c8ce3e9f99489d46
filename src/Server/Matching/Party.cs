namespace Vexmoor.Server;

/// <summary>
/// Asked of a player who wants a match. It starts as that player alone; a feature with teams and rooms puts in the whole team, or
/// refuses: not the captain, somebody not ready.
/// </summary>
public sealed class Party(PVPMODE mode, string captain)
{
    public PVPMODE Mode => mode;

    /// <summary>The ids of the people, in the order of their places, the captain among them.</summary>
    public List<string> Members { get; set; } = [captain];

    /// <summary>The bots of a custom room, which plays as it stands. Other modes fill up by themselves.</summary>
    public int Bots { get; set; }

    /// <summary>0 for a player alone. The seats of the match carry it.</summary>
    public uint TeamId { get; set; }
}

/// <summary>For each person of a party: the search is over and the match is about to open.</summary>
public sealed record MatchFound(RelayMatch Match, Party Party);
