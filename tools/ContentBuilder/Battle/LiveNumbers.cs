using System.Collections;
using System.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Knows where labelled values were stored, and makes the member paths by which a description reads them in the game.</summary>
internal sealed class LiveNumbers
{
    private const ValueFormatFlag Always = ValueFormatFlag.Abs | ValueFormatFlag.RemoveEndZero | ValueFormatFlag.Commas;

    // Fewer decimals show a time that was rounded to frames as it was written.
    private static readonly ValueFormatFlag[] Decimals = [ValueFormatFlag.F3, ValueFormatFlag.F2, ValueFormatFlag.F1, ValueFormatFlag.F0];

    private readonly Dictionary<(object Holder, FieldInfo Field), string> _labels = [];
    private readonly List<Place> _places = [];

    public void Label(object holder, FieldInfo field, string label) => _labels[(holder, field)] = label;

    /// <summary>Takes in the labelled values of a finished record of a table.</summary>
    public void Add(object record, SourceRecord owner, int star) =>
        _places.AddRange(LabelledIn(record, "").Select(found => new Place(found.Label, owner, star, record, found.Path)));

    /// <summary>
    /// The path by which <paramref name="reader"/> shows a value of these owners just as <paramref name="shown"/>, if any does.
    /// </summary>
    public string? PathTo(string label, SourceRecord[] owners, int star, string shown, object reader)
    {
        ValueFormatFlag[] units = shown.EndsWith('%') ? [ValueFormatFlag.Percent] : [0, ValueFormatFlag.DivThousand];
        return (
            from place in _places
            where place.Label == label && owners.Contains(place.Owner) && (place.Star == star || !place.Owner.HasStars)
            from decimals in Decimals
            from unit in units
            let format = $"%{(int)(Always | decimals | unit)}%"
            where shown.Equals(ObjectMemberReflector.GetCustomMemberValue(place.Record, format + place.Path))
            select format + (place.Record == reader ? "" : Reference(place.Record)) + place.Path).FirstOrDefault();
    }

    private static string Reference(object record) => $"{{{record.GetType().Name}:{RecordKind.Of(record.GetType())!.IdOf(record)}}}";

    private IEnumerable<(string Label, string Path)> LabelledIn(object? part, string path)
    {
        if (part is null or string or ValueType)
        {
            return [];
        }

        if (part is IList list)
        {
            return list.Cast<object>().SelectMany((item, index) => LabelledIn(item, $"{path}[{index}]"));
        }

        string before = path.Length == 0 ? "" : path + ".";
        IEnumerable<(string, string)> found = RecordLayout.Fields(part.GetType()).ToArray().Select(stored => stored.Field)
            .Where(field => field.IsPublic)
            .SelectMany(field => _labels.TryGetValue((part, field), out string? label)
                ? [(label, before + field.Name)]
                : LabelledIn(field.GetValue(part), before + field.Name));
        return part is MetaHolder { Meta: { } meta }
            ? found.Concat(LabelledIn(meta, $"{before}Meta<{(part as SerializableMeta)?.Type?.Name}>"))
            : found;
    }

    private sealed record Place(string Label, SourceRecord Owner, int Star, object Record, string Path);
}
