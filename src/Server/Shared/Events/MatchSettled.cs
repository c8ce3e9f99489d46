namespace Vexmoor.Server;

/// <summary>Once for each person in a match, on line or not: when their camp is out, or the match is over.</summary>
/// <param name="Match">Id, mode, rule and all seats, as the server gave them out.</param>
/// <param name="Place">Of the player's camp, from 1.</param>
/// <param name="Standings">Every camp, the best first, as it stood at that moment.</param>
public sealed record MatchSettled(RelayMatch Match, PvpPlayerData Seat, uint Place, CSDTPvpCampResult Standings, MatchFigures Figures)
    : Deed
{
    /// <summary>The player had been away for minutes. The place counts, but there are no awards.</summary>
    public bool IsDeserted { get; init; }

    /// <summary>The player came with a team, or shared a camp, also with a bot.</summary>
    public bool IsTeamed => Seat.TeamPlayerNum > 1 || Match.Players.Count(other => other.Camp == Seat.Camp) > 1;

    /// <summary>Whether the place is among the first so many. The last one never is, such as the fourth of four pairs.</summary>
    public bool IsAmongFirst(uint places) => Place <= places && Place < Standings.Camp.Count;
}

/// <summary>Once for each match that has begun, after everybody is settled.</summary>
/// <param name="Standings">The last ones, the best camp first.</param>
public sealed record MatchOver(RelayMatch Match, CSDTPvpCampResult Standings);

/// <summary>What a player did in a match.</summary>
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

    public static MatchFigures Of(CSDTPvpPlayerStat line, IList<CSDTRoundItem> rounds) => new()
    {
        Rounds = line.Round,
        RoundsWon = line.WinRound,
        Level = line.ChessPlayerLvl,
        LongestStreak = LongestStreakIn(rounds),
        StarUps = Sum(rounds, round => round.UpgradeStarChessList.Values),
        EquipmentJoined = Sum(rounds, round => round.EquipComposeList.Values),
        Interest = Sum(rounds, round => [round.MoneySourceList.GetValueOrDefault((uint)MONEYSOURCE.INTEREST)]),
        Bought =
        [
            .. rounds.SelectMany(round => round.BuyChessList).SelectMany(bought => Enumerable.Repeat(bought.Key, (int)bought.Value)),
        ],
    };

    private static uint Sum(IEnumerable<CSDTRoundItem> rounds, Func<CSDTRoundItem, IEnumerable<uint>> countsOf) =>
        (uint)rounds.SelectMany(countsOf).Sum(count => count);

    private static uint LongestStreakIn(IEnumerable<CSDTRoundItem> rounds)
    {
        uint longest = 0;
        uint running = 0;
        foreach (CSDTRoundItem round in rounds)
        {
            running = round.WinType == WINTYPE.WINTYPE_WIN ? running + 1 : 0;
            longest = Math.Max(longest, running);
        }

        return longest;
    }
}

/// <summary>
/// The result of a match leaves for its player, once: at the settlement, or at the next login. <c>ChangeStar</c> holds the battle
/// stars that the place is worth; the pass books them and fills its own fields.
/// </summary>
public sealed record ResultSent(CSNtfPvpStatus Result);
