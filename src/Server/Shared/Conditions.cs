/*
 * Works out how far a deed brings a player towards a table's condition. Advance picks a rule by
 * the condition's type and the kind of deed, and leaves matches to Counts and AfterMatch. It
 * stores nothing: the caller passes in the old progress and keeps the returned one, then asks
 * IsMet whether the target is reached.
 */
namespace Vexmoor.Server;

/// <summary>Turns deeds into progress on the conditions of the tables.</summary>
public sealed class Conditions(Tables tables)
{
    private readonly Dictionary<uint, ChessData> _pieces = tables.Get<ChessInfo>().Datas.ToDictionary(piece => piece.Id);

    /// <summary>
    /// The first parameter is the target. Without one it is 0, and the condition is met from the
    /// start.
    /// </summary>
    public static uint TargetOf(Cond condition) => (uint)condition.Para.FirstOrDefault();

    public static bool IsMet(Cond condition, uint progress) => progress >= TargetOf(condition);

    /// <summary>The progress after a deed. It never falls and stops at the target.</summary>
    /// <param name="deed">Null for a task that has just opened: a level or rank that the player has already counts.</param>
    public uint Advance(Player player, Cond condition, uint progress, Deed? deed)
    {
        // The first matching arm wins. Level and cup ignore the deed, so they are read afresh on
        // any deed and also on null. Sums are made as long, so they cannot wrap before they are
        // capped.
        long reached = (condition.Type, deed) switch
        {
            (CONDTYPE.ACCOUNT_LEVEL, _) => player.Account.Level,
            (CONDTYPE.PLAYER_CUP, _) => tables.CupOf(player.Account.Rating).Cup,
            (CONDTYPE.ACCUMULATIVE_LOGIN, DayVisited) => progress + 1L,
            (CONDTYPE.ACCUMULATIVE_SHARE, PictureShared) => progress + 1L,
            (CONDTYPE.ACCUMULATIVE_BUY_EGG, WheelTurned wheel) => (long)progress + wheel.Turns,
            (CONDTYPE.SKIP_CLIENT_INTERFACE, ScreenVisited visit) when visit.Screen == condition.Para.ElementAtOrDefault(1) =>
                progress + 1L,
            (_, TasksFinished tasks) when tasks.CountedBy == condition.Type => tasks.Count,
            (_, MatchSettled match) when Counts(match, condition) => AfterMatch(condition, progress, match),
            _ => progress,
        };
        // With a target of 5, progress 4 and reached 6 give 5. With progress 3, a reached 2 leaves
        // 3.
        return (uint)Math.Max(progress, Math.Min(reached, TargetOf(condition)));
    }

    // A custom room would let friends hand each other any result.
    private static bool Counts(MatchSettled match, Cond condition) => !match.IsDeserted && (condition.Mode == ""
        ? match.Match.Mode != PVPMODE.CUSTOM
        : condition.Mode.Split('|', ',').Contains($"{(int)match.Match.Mode}"));

    /// <summary>
    /// Most types add to the progress, but streak and level return this match's figure alone.
    /// Advance then keeps the larger one, so they hold the best single match.
    /// </summary>
    private long AfterMatch(Cond condition, long progress, MatchSettled match)
    {
        // The second parameter means a place, race, profession or quality, depending on the type.
        uint which = (uint)condition.Para.ElementAtOrDefault(1);
        MatchFigures figures = match.Figures;
        return condition.Type switch
        {
            CONDTYPE.INDIVIDUAL_TEAMING_PVP => progress + 1,
            CONDTYPE.TEAMING_PVP when match.IsTeamed => progress + 1,
            CONDTYPE.ACCUMULATIVE_RANK when match.IsAmongFirst(which) => progress + 1,
            CONDTYPE.ACCUMULATIVE_ROUND_WIN => progress + figures.RoundsWon,
            CONDTYPE.ROUND_STREAK_WIN => figures.LongestStreak,
            CONDTYPE.CHESS_PLAYER_LEVEL => figures.Level,
            CONDTYPE.ACCUMULATIVE_BUY_CHESS => progress + Bought(_ => true),
            CONDTYPE.ACCUMULATIVE_BUY_CHESS_RACE => progress + Bought(piece => piece.Races.Contains(which)),
            CONDTYPE.ACCUMULATIVE_BUY_CHESS_PROFESSION => progress + Bought(piece => piece.Professions.Contains(which)),
            CONDTYPE.ACCUMULATIVE_BUY_CHESS_QUALITY => progress + Bought(piece => piece.Quality == which),
            CONDTYPE.ACCUMULATIVE_COMPOSE_CHESS => progress + figures.StarUps,
            CONDTYPE.ACCUMULATIVE_COMPOSE_EQUIP => progress + figures.EquipmentJoined,
            CONDTYPE.ACCUMULATIVE_GAIN_GOLD_INTEREST => progress + figures.Interest,
            _ => progress,
        };

        // A piece bought twice is listed twice and counts twice. Ids that are not in the table
        // count for nothing, even where every piece is accepted.
        int Bought(Func<ChessData, bool> counts) =>
            figures.Bought.Count(id => _pieces.TryGetValue(id, out ChessData? piece) && counts(piece));
    }
}
