namespace Vexmoor.Server;

/// <summary>Once for each person in a match, on line or not: when their camp is out, or the match ends or is deserted.</summary>
/// <param name="Match">Id, mode, rule and all seats, as the server gave them out.</param>
/// <param name="Place">Of the player's camp, from 1. Two camps get the same only when their clients contradict each other.</param>
/// <param name="Standings">Every camp, the best first. Ids, names, looks and ratings come from the seats.</param>
public sealed record MatchSettled(RelayMatch Match, PvpPlayerData Seat, uint Place, CSDTPvpCampResult Standings, MatchFigures Figures)
    : Deed
{
    /// <summary>Nobody reported an outcome for the player: the place is the last open one, and there are no awards.</summary>
    public bool IsDeserted { get; init; }

    /// <summary>The player came with a team, or shared a camp, also with a bot.</summary>
    public bool IsTeamed => Seat.TeamPlayerNum > 1 || Match.Players.Count(other => other.Camp == Seat.Camp) > 1;
}

/// <summary>What a player did in a match. It is a client's word, cut down to what the rounds played allow.</summary>
public sealed record MatchFigures
{
    public uint Rounds { get; init; }

    public uint RoundsWon { get; init; }

    public uint LongestStreak { get; init; }

    public uint Level { get; init; }

    public uint StarUps { get; init; }

    public uint EquipmentJoined { get; init; }

    public uint Interest { get; init; }

    /// <summary>One entry for each piece bought: its id in the table of pieces.</summary>
    public IReadOnlyList<uint> Bought { get; init; } = [];
}

/// <summary>
/// The result of a match leaves for its player, once: at the settlement, or at the next login. <c>ChangeStar</c> holds the battle
/// stars that the place is worth; the pass books them and fills its own fields.
/// </summary>
public sealed record ResultSent(CSNtfPvpStatus Result);
