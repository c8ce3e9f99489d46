/*
 * Turns protobuf messages into display rows by reflection, so that a table needs no code of its
 * own unless it deserves a better heading. Of picks the rows, and OfRow builds each from Heading,
 * the remaining Cells and PictureOf. Cells drops empty fields for all of them, and Say turns the
 * values left into words, calling itself for lists and nested messages. The texts are fixed when a
 * row is made, so a change of language needs new rows.
 */
using System.Collections;
using Google.Protobuf;

namespace Vexmoor.Workbench;

/// <summary>A row of any table in words of the current language: keys become their texts, items their names.</summary>
internal sealed record TableRow(string Title, string Details, string Picture)
{
    /// <summary>
    /// Used when no field of a row leads to a picture, and for the rows made from single fields.
    /// </summary>
    private const string PlainPicture = "icon/book";

    /// <summary>Columns that the title, the description or the picture stand for.</summary>
    private static readonly string[] Shown = ["Name", "Title", "Icon", "Icon2", "Key"];

    /// <summary>A table without rows of its own has one for each field.</summary>
    public static IEnumerable<TableRow> Of(IMessage table) => table.Descriptor.FindFieldByName("Datas") is { } rows
        ? ((IList)rows.Accessor.GetValue(table)).Cast<IMessage>().Select(OfRow)
        : Cells(table).Select(cell => new TableRow(cell.Name, Say(cell.Value), PlainPicture));

    /// <summary>
    /// Without a heading the first detail becomes the title and is left out of the details, so it
    /// does not appear twice.
    /// </summary>
    private static TableRow OfRow(IMessage row)
    {
        string? heading = Heading(row);
        // A description is left out only when there is a heading, which may already contain it;
        // otherwise it stays among the details.
        IEnumerable<string> details = Cells(row)
            .Where(cell => !Shown.Contains(cell.Name) && !(cell.Name is "Desc" or "CondDesc" && heading != null))
            .Select(cell => $"{cell.Name}: {Say(cell.Value)}");
        return new TableRow(heading ?? details.First(), string.Join("  ·  ", details.Skip(heading == null ? 1 : 0)), PictureOf(row));
    }

    /// <summary>
    /// Picks the title by the type of row, and null when nothing fits. The narrow cases must stay
    /// above the wide ones: the two special kinds of PassportTaskData show their title alone and
    /// would otherwise be caught by the general case below them. A RankSeasonEvalData matches only
    /// with exactly two texts in Desc, and falls to the last case with any other number. An item's
    /// colour key is one below its quality, so quality 3 uses "quality.2.text".
    /// </summary>
    private static string? Heading(IMessage row) => row switch
    {
        ItemData item => Pair($"<color=quality.{(int)item.Quality - 1}.text>{TableTexts.ItemName(item)}</color>",
            TableTexts.ItemDescription(item)),
        PassportTaskData { Type: PASSPORTTASKTYPE.WEEKLY_REFRESH } or PassportTaskData { Cond.Type: CONDTYPE.COMPLETE_SEASON_CHALLENGE } =>
            Say(((PassportTaskData)row).Title),
        PassportTaskData task => Pair(Say(task.Title), TableTexts.Task(task.Desc, task.Cond)),
        ActivityData task => Pair(Say(task.Title), TableTexts.Task(task.Desc, task.Cond)),
        MeleeData week => Pair(Say($"MeleeTaskRule_{week.Rule}_Title"), TableTexts.Task(week.Desc, week.Cond)),
        SeasonData season => Pair(Localization.GetText("SeasonPlay_33", season.Id), TableTexts.Task(season.CondDesc, season.Cond)),
        GoodsDetail pack => Pair(Say(pack.Name), Say(pack.Desc)),
        GenreData strategy => Pair(Say(strategy.Name), Say(strategy.Desc)),
        ChargeData product => Utility.GetChargeDes(Say(product.Desc)),
        RankSeasonEvalData { Desc: [var title, var comment] } => Pair(Say(title), Say(comment)),
        CondParaphraseData phrase => $"{(CONDTYPE)phrase.Cond}",
        PropData prop => Say(new Award { Id = prop.Id, Count = 1 }),
        EggAward prize => Say(prize.AwardItem),
        RandChestAward prize => Say(prize.AwardItem),
        LineUpData lineUp => Say(lineUp.Desc),
        LanguageData text => text.Key,
        _ => Cells(row).Where(cell => cell.Name is "Name" or "TabName").Select(cell => Say(cell.Value)).FirstOrDefault(),
    };

    private static string Pair(string name, string description) => $"{name}   <size=15><color=text.soft>{description}</color></size>";

    /// <summary>
    /// False sorts before true, so "Icon" is tried first and the other fields follow in declared
    /// order. Fields that give no picture yield null, which OfType removes, and the first name left
    /// wins. The last award of a list can be read without a check because Cells has dropped empty
    /// lists.
    /// </summary>
    private static string PictureOf(IMessage row) => Cells(row).OrderBy(cell => cell.Name != "Icon").Select(cell => cell switch
    {
        ("Icon" or "TabIcon", string icon) => icon,
        ("Id", uint id) when row is PropData => ItemOf(id)?.Icon,
        (_, Award award) => ItemOf(award.Id)?.Icon,
        (_, IList<Award> awards) => ItemOf(awards[^1].Id)?.Icon,
        _ => null,
    }).OfType<string>().FirstOrDefault(PlainPicture);

    /// <summary>The fields that hold something.</summary>
    private static IEnumerable<(string Name, object Value)> Cells(IMessage row) =>
        from field in row.Descriptor.Fields.InDeclarationOrder()
        let value = field.Accessor.GetValue(row)
        where value is not (null or "" or false or 0 or 0u or 0L or 0UL or IList { Count: 0 })
        where !(value is Enum && $"{value}".EndsWith("NULL", StringComparison.Ordinal))
        select (field.Name, value);

    /// <summary>
    /// Award and Consume come before IMessage, which would spell them out field by field. A price
    /// with exactly one Para also shows what is paid for, as in "3 Candy → 5". A string may hold
    /// several keys: "A|B" becomes the two texts joined by " / ", and a key without a text is shown
    /// as it is.
    /// </summary>
    private static string Say(object? value) => value switch
    {
        Award award => Amount(award.Id, award.Count),
        Consume { Para: [var paid] } price => $"{Amount(price.Id, price.Count)} → {paid}",
        Consume price => Amount(price.Id, price.Count),
        IMessage record => $"({string.Join(", ", Cells(record).Select(cell => $"{cell.Name} {Say(cell.Value)}"))})",
        IList list => string.Join(", ", list.Cast<object>().Select(Say)),
        string keys => string.Join(" / ", keys.Split('|').Select(key => Localization.GetTextSimple(key, out string? text) ? text : key)),
        _ => $"{value}",
    };

    /// <summary>
    /// A count of 1 is left unsaid, while 0 is written out. An id that no item has appears as a
    /// number, such as "2 #1234".
    /// </summary>
    private static string Amount(uint id, uint count) =>
        (count == 1 ? "" : $"{count} ") + (ItemOf(id) is { } item ? TableTexts.ItemName(item) : $"#{id}");

    private static ItemData? ItemOf(uint id) => CfgDataMgr.Instance.GetItemBaseData(id);
}
