/*
 * Turns the text of one side into cards with stars, equipment and a field each. Parse splits it at
 * commas, matches each entry against the pattern, looks the names up in the loaded records and
 * picks a field that no earlier card holds. Entries are placed in order, so a piece without a
 * field can take one that a later entry asks for, which then fails. Text that can't be used ends
 * in a UsageException.
 */
using System.Text.RegularExpressions;

namespace Vexmoor.Workbench;

/// <summary>Reads a side of a fight from the command line: "mossback,acorn:2+fair-sword,kindle@0.3".</summary>
public static partial class LineUp
{
    public const string Syntax = "piece[:stars][+equipment...][@column.row], joined by commas";

    private const int Rows = 4;
    /// <summary>
    /// Goes outward from the two middle columns, 3 and 4, taking sides in turn.
    /// </summary>
    private static readonly int[] ColumnsFromTheMiddle = [3, 4, 2, 5, 1, 6, 0, 7];

    /// <summary>A piece without a field stands in the row that bots give it, as near the middle as there is room.</summary>
    public static List<ChessmanCardData> Parse(string text)
    {
        List<ChessmanCardData> cards = [];
        foreach (string entry in text.Split(',', StringSplitOptions.TrimEntries))
        {
            // Empty entries are not dropped, so an empty text or a trailing comma ends here too.
            GroupCollection parts = Entry().Match(entry) is { Success: true } match
                ? match.Groups
                : throw new UsageException($"'{entry}' is no piece. Write {Syntax}; stars 1-3, columns 0-7, rows 0-3.");

            var card = new ChessmanCardData { Res = Card(parts["name"].Value, parts["stars"].Value), State = ChessmanCardState.InBattle };
            // The group repeats, and its captures hold each thing in turn where its value would
            // give only the last.
            card.EquipmentList.AddRange(parts["thing"].Captures.Select(thing => new EquipmentData(Equipment(thing.Value))));
            int most = BattleConfig.Instance.DefaultModeConfig.ChessmanMaxEquipmentCnt;
            if (card.EquipmentList.Count > most)
            {
                throw new UsageException($"A piece carries {most} things at most.");
            }

            // A field that was asked for is the only candidate, so if it is taken the piece is
            // refused, not moved.
            IEnumerable<(int X, int Y)> wanted = parts["x"].Success
                ? [(int.Parse(parts["x"].Value), int.Parse(parts["y"].Value))]
                : FieldsNear(card.Res.ChessmanUnitRes.AiRowPos);
            (card.PosX, card.PosY) =
                wanted.Where(field => !cards.Exists(other => (other.PosX, other.PosY) == field)).ToArray() is [var free, ..]
                ? free
                : throw new UsageException($"There is no free field for '{entry}'.");
            cards.Add(card);
        }
        return cards;
    }

    /// <summary>
    /// The pattern limits stars, columns and rows to single digits in range, so the int.Parse calls
    /// on them can't fail.
    /// </summary>
    [GeneratedRegex(@"^(?<name>[\w-]+)(:(?<stars>[1-3]))?(\+(?<thing>[\w-]+))*(@(?<x>[0-7])\.(?<y>[0-3]))?$")]
    private static partial Regex Entry();

    /// <summary>
    /// The sort by distance is stable: for row 1 the rows come as 1, 0, 2, 3, and the first fields
    /// are (3, 1), (4, 1) and (2, 1).
    /// </summary>
    private static IEnumerable<(int X, int Y)> FieldsNear(int row) =>
        from y in Enumerable.Range(0, Rows) orderby Math.Abs(y - row) from x in ColumnsFromTheMiddle select (x, y);

    private static ChessmanCardRes Card(string name, string stars)
    {
        List<EntityRes> units = BattleMetas.Instance.EntityList.FindAll(res => ComBase.GetComMeta<ResMetaChessmanUnit>(res) != null);
        // Each star level is a record of its own under the same name, and the order of ResID gives
        // the level: ":2" takes the second, no stars the first.
        EntityRes[] byStar = [.. units.Where(res => res.Name == name).OrderBy(res => res.ResID)];
        if (byStar.Length == 0)
        {
            throw new UsageException(Spelling.Unknown("piece", name, units.Select(res => res.Name)));
        }

        EntityRes chosen = byStar.ElementAtOrDefault(stars == "" ? 0 : int.Parse(stars) - 1)
            ?? throw new UsageException($"{name} has no stars.");
        return ChessmanCardResManager.Instance.GetResByEntityId(chosen.ResID)!;
    }

    private static EquipmentRes Equipment(string name)
    {
        List<EquipmentRes> all = BattleMetas.Instance.EquipmentList;
        return all.Find(res => res.Name == name)
            ?? throw new UsageException(Spelling.Unknown("equipment", name, all.Select(res => res.Name)));
    }
}
