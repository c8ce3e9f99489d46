/*
 * Fills protobuf records by walking the source and the record's descriptor side by side. Fill
 * hands each entry to Set, Set has Bind convert the value, and Bind calls Fill again for a nested
 * record. The TableSet is shared by all of them: it resolves item names and figures, remembers
 * where each record was written and turns faults into build errors.
 */
using System.Collections;
using System.Globalization;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Fills the records of the tables from their sources. Wherever an item's id belongs, its name may stand.</summary>
internal sealed partial class RowBinder(TableSet tables)
{
    public void Fill(IMessage record, SourceNode source)
    {
        // Nested records pass here too, so a later check can blame the very record at fault and
        // not just its row.
        tables.Remember(record, source);
        SourceMap map = (record, source) is (Award or Consume, SourceText amount)
            ? Spell(amount) : source.AsMap($"A {record.Descriptor.Name}");
        foreach ((SourceText name, SourceNode value) in map.Entries)
        {
            // With a guard around each field, a fault costs only that field, and the rest of the
            // record is still read.
            tables.Guard(() => Set(record, FieldOf(record.Descriptor, name), value));
        }
    }

    /// <summary>
    /// The count needs a space and an item after it, so a lone "100" is item 100, once, and not a
    /// hundred of something.
    /// </summary>
    [GeneratedRegex(@"^(?:(?<count>\d+) )?(?<item>\S+)(?: for (?<reduced>\d+))?$")]
    private static partial Regex Amount();

    /// <summary>"fox", "100 candy", or a reduced price: "900 candy for 720".</summary>
    private static SourceMap Spell(SourceText text)
    {
        if (Amount().Match(text.Value) is not { Success: true, Groups: var parts })
        {
            throw text.Fault($"'{text.Value}' must be an amount, as in fox, 100 candy or 900 candy for 720.");
        }

        // "900 candy for 720" becomes Id candy, Count 900 and Para [720]; "fox" becomes Id fox,
        // Count 1 and an empty Para. All values stay text, so that Bind converts them like those
        // of a written-out map.
        return text.Map(
            (nameof(Award.Id), text.Text(parts["item"].Value)),
            (nameof(Award.Count), text.Text(parts["count"].Success ? parts["count"].Value : "1")),
            (nameof(Award.Para),
                new SourceList(text.File, text.Line, [.. parts["reduced"].Captures.Select(price => text.Text(price.Value))])));
    }

    private static FieldDescriptor FieldOf(MessageDescriptor record, SourceText name) => record.FindFieldByName(name.Value)
        ?? throw name.Fault(Spelling.Unknown($"field of {record.Name}", name.Value,
            record.Fields.InDeclarationOrder().Select(known => known.Name)));

    private void Set(IMessage record, FieldDescriptor field, SourceNode value)
    {
        if (!field.IsRepeated)
        {
            field.Accessor.SetValue(record, Bind(field, value));
            return;
        }

        // Protobuf lets no one set a repeated field, so the items are added to the list that the
        // record already holds. A fault ends the list there: items before it stay, those after it
        // are not read.
        foreach (SourceNode item in (value as SourceList ?? throw value.Fault($"{field.Name} is a list: write it in [ ].")).Items)
        {
            ((IList)field.Accessor.GetValue(record)).Add(Bind(field, item));
        }
    }

    private object Bind(FieldDescriptor field, SourceNode node)
    {
        if (field.FieldType == FieldType.Message)
        {
            var nested = (IMessage)Activator.CreateInstance(field.MessageType.ClrType)!;
            Fill(nested, node);
            return nested;
        }

        SourceText text = node as SourceText ?? throw node.Fault($"{field.Name} is a single value.");
        // The order matters: an arm with a condition must stand before the plain arm of its type.
        // A number that does not parse as Double or Int64 falls through to the last arm and is
        // reported there.
        return field.FieldType switch
        {
            FieldType.String when Columns.KindOf(field) == ColumnKind.Model && FigureKeys.IsReference(text.Value) => tables.KeyOfFigure(text),
            FieldType.String => text.Value,
            FieldType.Bool => Units.Flag(text),
            FieldType.Float => Units.Plain(text, typeof(float)),
            FieldType.Double when double.TryParse(text.Value, CultureInfo.InvariantCulture, out double real) => real,
            FieldType.Enum => Units.Enumeration(text, field.EnumType.ClrType),
            FieldType.UInt32 when Columns.KindOf(field) == ColumnKind.Item => tables.ItemId(text),
            FieldType.UInt32 => Units.Plain(text, typeof(uint)),
            FieldType.Int32 when field.ContainingType == CondParaphraseData.Descriptor => (int)Units.Enumeration(text,
                field.IsRepeated ? typeof(Util.eCondParamPhraseType) : typeof(CONDTYPE)),
            FieldType.Int32 => Units.Plain(text, typeof(int)),
            FieldType.Int64 when long.TryParse(text.Value, CultureInfo.InvariantCulture, out long number) => number,
            _ => throw text.Fault($"'{text.Value}' cannot stand in {field.Name}."),
        };
    }
}
