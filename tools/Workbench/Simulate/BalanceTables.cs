/*
 * Turns the final boards of many matches into tables that show which pieces, synergies and
 * equipment place better or worse than expected. The constructor flattens the boards and finds the
 * mean place for each player level. The row methods choose the boards that count for a subject and
 * the place to expect of each, and Row does the arithmetic for them all. Place 1 is the best, so a
 * negative distance means stronger than expected.
 */
namespace Vexmoor.Workbench;

/// <summary>What many matches say of each piece, synergy and item, judged by the players' final boards.</summary>
public sealed class BalanceTables
{
    private const double LargestFairDistance = 0.7;

    /// <summary>A synergy is judged as a whole, and a single step of it only where so many boards reached it.</summary>
    private const int BoardsToJudgeAStep = 30;

    private readonly FinalBoard[] _boards;
    private readonly int _matches;
    /// <summary>
    /// Boards of a higher level may place better whatever they field, so a board is compared with
    /// others of its own level.
    /// </summary>
    private readonly Dictionary<uint, double> _meanPlaceByLevel;

    private BalanceTables(List<MatchOutcome> outcomes)
    {
        _matches = outcomes.Count;
        _boards = [.. outcomes.SelectMany(outcome => outcome.Boards)];
        _meanPlaceByLevel = _boards.GroupBy(board => board.Level).ToDictionary(level => level.Key,
            level => level.Average(board => board.Place));
    }

    /// <summary>
    /// Needs at least one outcome, as the closing line takes a minimum and a maximum. Faults go to
    /// the error stream, apart from the tables.
    /// </summary>
    public static void Print(List<MatchOutcome> outcomes, BattleModeConfigBase mode)
    {
        var tables = new BalanceTables(outcomes);
        Print("piece", "bought", "against its price", tables.PieceRows(mode));
        Print("synergy", "bought", "against its level", BattleMetas.Instance.IdentityList.SelectMany(tables.SynergyRows));
        Print("equipment", "gained", "against its level", BattleMetas.Instance.EquipmentList.Select(tables.EquipmentRow));
        Console.WriteLine("Bought and gained count a match; fielded counts final boards. "
            + "A wildcard is used up, so it is judged by whoever bought it, against their level. "
            + $"! marks never fielded, or more than {LargestFairDistance} off.");
        Console.WriteLine($"{outcomes.Count} matches of {outcomes.Min(o => o.Rounds)} to {outcomes.Max(o => o.Rounds)} rounds "
            + $"(mean {outcomes.Average(o => o.Rounds):F1}), {outcomes.Average(o => o.TimesRealTime):F0} times real time.");
        foreach (string fault in outcomes.Select(outcome => outcome.Fault).OfType<string>())
        {
            Console.Error.WriteLine(fault);
        }
    }

    private static void Print(string subject, string gained, string comparison, IEnumerable<string[]> rows)
    {
        Table.Print([[subject, gained, "fielded", "mean place", "win share", comparison], .. rows]);
        Console.WriteLine();
    }

    private static ChessmanCardRes Card(uint cardId) => ChessmanCardResManager.Instance.GetResByCardId(cardId, 1)!;

    private IEnumerable<string[]> PieceRows(BattleModeConfigBase mode)
    {
        IEnumerable<uint> specials = mode.SpecialChessmanInfos.Select(special => ChessmanCardRes.EntityResIdToCardId(special.EntityResId));
        // Union drops duplicates, so a special piece that is also among the heroes gets one row.
        foreach (IGrouping<int, uint> price in mode.HeroChessmanIds.Union(specials).GroupBy(id => Card(id).BuyPrice)
            .OrderBy(group => group.Key))
        {
            // A board counts once for each piece of this price on it. If A stood on boards placed
            // 2 and 4, and B on the latter only, the mean is (2 + 4 + 4) / 3 = 3.33. Without
            // boards it is 0, which no row then uses.
            double mean = price.SelectMany(BoardsWithPiece).Select(board => board.Place).DefaultIfEmpty().Average();
            foreach (uint id in price)
            {
                int bought = _boards.Sum(board => board.Bought.Count(card => card == id));
                string name = $"{id} {Card(id).Name} ({price.Key} gold)";
                yield return Card(id).IsWildcard
                    ? Row(name, bought, _boards.Where(board => board.Bought.Contains(id)), PlaceOfItsLevel)
                    : Row(name, bought, BoardsWithPiece(id), _ => mean);
            }
        }
    }

    private IEnumerable<FinalBoard> BoardsWithPiece(uint cardId) => _boards.Where(board => board.Pieces.Contains(cardId));

    /// <summary>A row for the synergy at any level, then one for each level that is the highest reached.</summary>
    private IEnumerable<string[]> SynergyRows(IdentityRes identity)
    {
        // Final boards list a card once, so copies do not raise their count; among the bought
        // cards each copy counts.
        int Members(uint[] cards) => cards.Count(id => Card(id).CheckIdentityTypeByValue(identity.ResId));

        int[] steps = [.. identity.Effects.Select(effect => effect.Num).Distinct().Order()];
        // Files each board under the highest step it reached: with steps 2, 4 and 6, five members
        // give 4. A single member gives 0, a key that is not looked up below, so such boards are
        // left out.
        ILookup<int, FinalBoard> byStep = _boards.ToLookup(board => steps.LastOrDefault(step => step <= Members(board.Pieces)));
        int bought = _boards.Sum(board => Members(board.Bought));
        yield return Row(identity.LocalizedName, bought, steps.SelectMany(step => byStep[step]), PlaceOfItsLevel);
        foreach (int step in steps)
        {
            // Purchases cannot be assigned to a step, so null leaves that column blank.
            yield return Row($"  with {step}", null, byStep[step], PlaceOfItsLevel, BoardsToJudgeAStep);
        }
    }

    private string[] EquipmentRow(EquipmentRes item) => Row(
        $"{item.ResId} {item.LocalizedName}",
        _boards.Sum(board => board.Gained.Count(id => id == item.ResId)),
        _boards.Where(board => board.Equipment.Contains(item.ResId)),
        PlaceOfItsLevel);

    /// <summary>
    /// The lookup cannot miss, since the means come from the same boards.
    /// </summary>
    private double PlaceOfItsLevel(FinalBoard board) => _meanPlaceByLevel[board.Level];

    private string[] Row(
        string name, int? gained, IEnumerable<FinalBoard> fielded, Func<FinalBoard, double> expectedPlace, int judgedFrom = 0)
    {
        FinalBoard[] boards = [.. fielded];
        // A null stays null through the division and is formatted as an empty text.
        string perMatch = $"{(double?)gained / _matches:F1}";
        if (boards.Length == 0)
        {
            // An empty row is marked only when it has no threshold; a step that no board reached
            // is not held against the synergy.
            return [name, perMatch, "0", "", "", judgedFrom == 0 ? "!" : ""];
        }

        // Places 2 and 3 where 4 was expected give -2 and -1, shown as "-1.50 !" because the
        // distance exceeds 0.7, provided that there are enough boards.
        double distance = boards.Average(board => board.Place - expectedPlace(board));
        return
        [
            name, perMatch, $"{boards.Length}", $"{boards.Average(board => board.Place):F2}",
            $"{boards.Average(board => board.Place == 1 ? 100.0 : 0):F0}%",
            $"{distance:+0.00;-0.00;0.00}{(Math.Abs(distance) > LargestFairDistance && boards.Length >= judgedFrom ? " !" : "")}",
        ];
    }
}
