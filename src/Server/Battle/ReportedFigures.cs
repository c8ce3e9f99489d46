/*
 * Caps what a client reports about a player and turns it into the figures of a result. LineOf
 * comes first and limits the line of the standings; Of then adds up the reported rounds. Of takes
 * the line's round and win counts as its own limits, which is why MatchLedger hands it a line that
 * LineOf has made.
 */
namespace Vexmoor.Server;

/// <summary>Cuts a client's word down to what a match can hold. The limits lie well above honest play.</summary>
/// <param name="pieces">Those that exist, by their id in the table of pieces.</param>
/// <param name="possibleRounds">How many the match can have had by now.</param>
internal sealed class ReportedFigures(IReadOnlySet<uint> pieces, Func<uint> possibleRounds)
{
    private const uint MaxRounds = 100;
    private const uint MaxLevel = 12;
    private const int MaxBoughtInRound = 40;
    private const uint MaxStarUpsInRound = 12;
    private const uint MaxEquipmentInRound = 8;
    private const uint MaxInterestInRound = 20;
    private const uint MaxGoldInRound = 200;

    /// <summary>A line of the standings: who it is comes from the seat, what happened from the report.</summary>
    public CSDTPvpPlayerStat LineOf(PvpPlayerData seat, CSDTPvpPlayerStat reported)
    {
        // Each cap builds on the one before, so won and lost together never exceed the rounds.
        // With 12 possible rounds, a report of 30 played, 10 won and 5 lost becomes 12, 10 and 2.
        uint rounds = Math.Min(reported.Round, Math.Min(possibleRounds(), MaxRounds));
        uint won = Math.Min(reported.WinRound, rounds);
        // The copy is a deep one, so clearing its lists below leaves the report intact. Fields not
        // set here, such as IsDeath, stay as reported.
        var line = new CSDTPvpPlayerStat(reported)
        {
            Id = seat.Id,
            UsrName = seat.UsrName,
            IsRobot = seat.IsRobot,
            HeadPic = seat.HeadPic,
            ChessPlayer = seat.ChessPlayerSkin,
            MMR = seat.MMR,
            TeamId = seat.TeamId,
            TeamPlayerNum = seat.TeamPlayerNum,
            Round = rounds,
            WinRound = won,
            FailRound = Math.Min(reported.FailRound, rounds - won),
            ChessPlayerLvl = Math.Min(reported.ChessPlayerLvl, MaxLevel),
            Money = Math.Min(reported.Money, rounds * MaxGoldInRound),
        };
        line.ChessList.Clear();
        line.ChessList.AddRange(reported.ChessList.Where(pieces.Contains).Take((int)MaxLevel));
        line.CurShowItems.Clear();
        line.CurShowItems[(uint)ITEMTYPE.HEAD_PIC_FRAME] = seat.CurShowItems.GetValueOrDefault((uint)ITEMTYPE.HEAD_PIC_FRAME);
        return line;
    }

    public static MatchFigures Of(CSDTPvpPlayerStat line, CSDTRound? reported)
    {
        // Without a report the sums come out as zero. Rounds beyond the line's count are dropped.
        CSDTRoundItem[] rounds = [.. reported?.List.Take((int)line.Round) ?? []];
        return new MatchFigures
        {
            Rounds = line.Round,
            RoundsWon = line.WinRound,
            Level = line.ChessPlayerLvl,
            LongestStreak = Math.Min(LongestStreakOf(rounds), line.WinRound),
            StarUps = Sum(rounds, round => round.UpgradeStarChessList.Values, MaxStarUpsInRound),
            EquipmentJoined = Sum(rounds, round => round.EquipComposeList.Values, MaxEquipmentInRound),
            Interest = Sum(rounds, round => [round.MoneySourceList.GetValueOrDefault((uint)MONEYSOURCE.INTEREST)], MaxInterestInRound),
            Bought = [.. rounds.SelectMany(BoughtIn)],
        };
    }

    /// <summary>
    /// The count is capped before the cast, as a huge one would turn negative and make Repeat
    /// throw. Counts of 3 and 100 give 3 and 37 entries.
    /// </summary>
    private static IEnumerable<uint> BoughtIn(CSDTRoundItem round) => round.BuyChessList
        .SelectMany(bought => Enumerable.Repeat(bought.Key, (int)Math.Min(bought.Value, MaxBoughtInRound))).Take(MaxBoughtInRound);

    /// <summary>
    /// Adds as long, so that huge counts cannot wrap round to small ones before the cap. With a cap
    /// of 12, rounds of 5 and 40 give 17.
    /// </summary>
    private static uint Sum(CSDTRoundItem[] rounds, Func<CSDTRoundItem, IEnumerable<uint>> countsOf, uint maxInRound) =>
        (uint)rounds.Sum(round => Math.Min(countsOf(round).Sum(count => (long)count), maxInRound));

    /// <summary>
    /// Anything but a win breaks the streak: win, win, loss, win gives 2.
    /// </summary>
    private static uint LongestStreakOf(CSDTRoundItem[] rounds)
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
