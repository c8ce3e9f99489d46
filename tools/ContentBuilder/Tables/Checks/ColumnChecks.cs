/*
 * Goes through the columns of all records by their Protobuf descriptors and looks up what the
 * values name. Columns.KindOf tells what a column refers to, FaultOf words a fault or gives null,
 * and tables.Require receives it with the record. Names are sought in the tables themselves or in
 * the sets of OutsideNames, depending on the kind.
 */
using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Whatever a column names must exist: items, texts, pictures, ranks, seasons, pieces; and a date must be one.</summary>
internal sealed class ColumnChecks(TableSet tables, OutsideNames outside)
{
    public void Run()
    {
        foreach (IMessage record in tables.Records)
        {
            foreach (FieldDescriptor field in record.Descriptor.Fields.InDeclarationOrder())
            {
                object? cell = field.Accessor.GetValue(record);
                // A repeated field arrives as a list and is checked value by value; a single value
                // is wrapped so that it takes the same path.
                foreach (object? value in cell as IList ?? new[] { cell })
                {
                    // An empty text or a 0 is Protobuf's value for a cell left blank, so it names
                    // nothing. A null passes this test, but no typed pattern in FaultOf fits it.
                    if (value is not ("" or 0u) && FaultOf(Columns.KindOf(field), value) is { } fault)
                    {
                        tables.Require(false, record, $"{field.Name}: {fault}");
                    }
                }
            }

            // The loop above skips an Id of 0 as blank, so amounts without an item or a count need
            // this test of their own.
            if (record is Award { Id: 0 } or Award { Count: 0 } or Consume { Id: 0 } or Consume { Count: 0 })
            {
                tables.Require(false, record, "An amount needs an item and a count above 0.");
            }
        }
    }

    private static string? DateFault(string text, string format) =>
        TableDates.Parse(text, format) != null ? null : $"'{text}' is no date of the form {format}.";

    /// <summary>
    /// Ranks and seasons are numbered from 1 by their rows: with 5 rows, 5 passes and 6 is a fault.
    /// Lists are split at "|" and the first wrong part is reported, so "3|x|y" names x alone; an
    /// empty part, as in "3||9", is wrong too.
    /// </summary>
    private string? FaultOf(ColumnKind kind, object? value) => (kind, value) switch
    {
        (ColumnKind.Item, uint id) when !tables.Items.ContainsKey(id) => $"There is no item {id}.",
        (ColumnKind.Cup, uint cup) when cup > tables.Get<CupInfo>().Datas.Count => $"There is no rank {cup}.",
        (ColumnKind.Season, uint season) when season > tables.Get<SeasonInfo>().Datas.Count => $"There is no season {season}.",
        (ColumnKind.Synergy, uint id) when !outside.Synergies.Contains(id) => $"There is no synergy {id}.",
        (ColumnKind.TableText, string key) when !tables.Texts.ContainsKey(key) => Spelling.Unknown("text", key, tables.Texts.Keys),
        (ColumnKind.Picture, string name) when !outside.Pictures.Contains(name) => Spelling.Unknown("picture", name, outside.Pictures),
        (ColumnKind.Texts, string keys) when keys.Split('|').FirstOrDefault(IsUnknownText) is { } key =>
            Spelling.Unknown("text", key, tables.Texts.Keys.Concat(outside.Texts)),
        (ColumnKind.Pieces, string ids) when ids.Split('|').FirstOrDefault(IsUnknownPiece) is { } id => $"There is no piece '{id}'.",
        (ColumnKind.Day, string day) => DateFault(day, TableDates.Day),
        (ColumnKind.Moment, string moment) => DateFault(moment, TableDates.Moment),
        _ => null,
    };

    private bool IsUnknownText(string key) => !tables.Texts.ContainsKey(key) && !outside.Texts.Contains(key);

    /// <summary>
    /// A part that is no whole number counts as unknown, so it gets the same message as a missing
    /// piece.
    /// </summary>
    private bool IsUnknownPiece(string id) => !uint.TryParse(id, out uint number) || !outside.Pieces.Contains(number);
}
