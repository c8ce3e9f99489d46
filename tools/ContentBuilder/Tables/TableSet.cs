/*
 * Loads the tables into protobuf records and serves both the binding and the checks that follow.
 * Read must run first: it fills Files, Items and Texts, and creates a RowBinder for each table.
 * That binder calls back into Remember, Guard, ItemId and KeyOfFigure while it works. The checks
 * then fetch tables through Get and report through the Require methods, which find the source line
 * of a record in _sources.
 */
using Google.Protobuf;

namespace Vexmoor.ContentBuilder;

/// <summary>All tables as read from their sources, and where each record was written, so that a fault can name its line.</summary>
internal sealed class TableSet(BuildContext context)
{
    public const string Folder = "tables";
    public const string ServerFolder = "server";

    private const string RowsKey = "rows";
    private const string RowsField = "Datas";
    private const string ItemPrefix = "item_";

    /// <summary>
    /// Must compare by reference. Protobuf messages are equal by content, so two rows alike would
    /// share an entry, and a record is remembered while still empty, so its hash would change as it
    /// is filled.
    /// </summary>
    private readonly Dictionary<IMessage, SourceNode> _sources = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, uint> _itemIds = [];
    /// <summary>
    /// Read only when the first reference to a figure turns up.
    /// </summary>
    private readonly Lazy<FigureKeys> _figures = new(() => FigureKeys.Read(context));

    public Dictionary<TableFile, IMessage> Files { get; } = [];

    /// <summary>Every table, row and nested record.</summary>
    public IEnumerable<IMessage> Records => _sources.Keys;

    public Dictionary<uint, ItemData> Items { get; } = [];

    /// <summary>Each key's texts, one for each language.</summary>
    public Dictionary<string, IList<string>> Texts { get; } = [];

    public void Read()
    {
        foreach (string stray in context.Files(Folder, "*.yaml").Where(file => TableFile.Find(file) == null))
        {
            context.Error(stray, 0,
                Spelling.Unknown("table", Path.GetFileNameWithoutExtension(stray), TableFile.All.Select(known => known.Name)));
        }

        // The items come first, as all others call them by name.
        foreach (TableFile file in TableFile.All.OrderBy(file => file.Parser != ItemInfo.Parser))
        {
            Read(file);
        }

        foreach (string path in context.Files(ServerFolder, "*.yaml"))
        {
            if (TableFile.OfServer(path) is { } file)
            {
                Read(file);
            }
            else
            {
                context.Error(path, 0, "A server's table is named like its record in res.proto or server.proto, in lower case.");
            }
        }
    }

    /// <summary>
    /// Throws unless exactly one table of this type has been read.
    /// </summary>
    public T Get<T>() => Files.Values.OfType<T>().Single();

    /// <summary>
    /// An id that no item has gives the default type instead of an error.
    /// </summary>
    public ITEMTYPE TypeOf(uint item) => Items.GetValueOrDefault(item)?.Type ?? default;

    /// <summary>
    /// A name is tried before a number. A number is taken as it stands, without a look at whether
    /// an item has it.
    /// </summary>
    public uint ItemId(SourceText text) => _itemIds.TryGetValue(text.Value, out uint id) || uint.TryParse(text.Value, out id)
        ? id
        : throw text.Fault(Spelling.Unknown("item", text.Value, _itemIds.Keys));

    public string KeyOfFigure(SourceText reference) => FigureKeys.KeyOf(_figures.Value.Find(reference, isAvatar: true));

    public void Remember(IMessage record, SourceNode source) => _sources[record] = source;

    /// <summary>A fault ends only this piece of work, so that one build shows them all.</summary>
    public void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (ContentException fault)
        {
            context.Error(fault.File, fault.Line, fault.Message);
        }
    }

    /// <param name="where">The table, row or nested record to blame.</param>
    public void Require(bool holds, IMessage where, string otherwise)
    {
        if (!holds)
        {
            // The record must have passed through Remember, or the lookup itself throws.
            context.Error(_sources[where].File, _sources[where].Line, otherwise);
        }
    }

    public void RequireUnique<TRow, TKey>(IEnumerable<TRow> rows, Func<TRow, TKey> keyOf, string what) where TRow : IMessage
    {
        HashSet<TKey> seen = [];
        foreach (TRow row in rows)
        {
            // The first row with a key passes; the blame falls on each later one.
            Require(seen.Add(keyOf(row)), row, $"An earlier row has this {what} already.");
        }
    }

    /// <summary>The rows are numbered from 1 in their order, and there is one at least.</summary>
    public void RequireCounted<TRow>(IMessage table, IList<TRow> rows, Func<TRow, uint> numberOf, string what) where TRow : IMessage
    {
        Require(rows.Count > 0, table, "This table needs rows.");
        // Only the first row out of step is reported, as those after it would mostly be wrong for
        // the same reason. Numbers 1, 2, 4 stop at index 2 and ask for 3. If all fit, the default
        // pair holds a null row, which the pattern rejects.
        if (rows.Index().FirstOrDefault(row => numberOf(row.Item) != row.Index + 1) is (var index, { } first))
        {
            Require(false, first, $"{what} {index + 1} must stand here: they count from 1 without a gap.");
        }
    }

    private void Read(TableFile file)
    {
        string path = $"{(file.IsServerOnly ? ServerFolder : Folder)}/{file.Name}.yaml";
        SourceMap source = new SourceReader(path, context.ReadText(path)).Read();
        // Parsing no bytes gives an empty record of the right type without naming that type here.
        IMessage table = Files[file] = file.Parser.ParseFrom(ByteString.Empty);
        // A table without a "Datas" field is itself the record. In text tables each entry becomes
        // a row of key and languages. Item names are noted while this argument is evaluated,
        // before Fill binds anything, so an item may name one that stands further down.
        new RowBinder(this).Fill(table, table switch
        {
            _ when table.Descriptor.FindFieldByName(RowsField) == null => source,
            LanguageInfo or ServerTextInfo =>
                Listed(source, source.Entries.Select(text => text.Key.Map(("Key", text.Key), ("Languages", text.Value)))),
            ItemInfo => Listed(source, NoteItemNames(RowsOf(source))),
            _ => Listed(source, RowsOf(source)),
        });

        foreach (ItemData item in (table as ItemInfo)?.Datas ?? [])
        {
            // Of two items with the same id, the later one stays.
            Items[item.Id] = item;
        }

        foreach (LanguageData text in (table as LanguageInfo)?.Datas ?? [])
        {
            Texts[text.Key] = text.Languages;
        }
    }

    private SourceNode[] NoteItemNames(SourceNode[] rows)
    {
        foreach (SourceMap row in rows.OfType<SourceMap>())
        {
            // "item_fox" is noted as "fox", the name that sources write. A row without a name or a
            // readable id is passed over here without an error.
            if (row[nameof(ItemData.Name)] is SourceText name
                && uint.TryParse((row[nameof(ItemData.Id)] as SourceText)?.Value, out uint id))
            {
                _itemIds[name.Value.Replace(ItemPrefix, "")] = id;
            }
        }
        return rows;
    }

    private static SourceNode[] RowsOf(SourceMap source) => source is { Entries: [{ Key.Value: RowsKey } only] }
        ? [.. RowLoops.Expand(only.Value)]
        : throw source.Fault($"This table holds \"{RowsKey}:\" and nothing else.");

    /// <summary>
    /// Puts the rows under the field's own name, so that RowBinder can fill a table like any other
    /// record.
    /// </summary>
    private static SourceMap Listed(SourceMap source, IEnumerable<SourceNode> rows) =>
        source.Map((RowsField, new SourceList(source.File, source.Line, [.. rows])));
}
