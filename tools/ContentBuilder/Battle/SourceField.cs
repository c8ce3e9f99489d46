using System.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>A field of a record, by the name that stands in the sources. Times are written with their unit, so theirs goes without.</summary>
internal readonly record struct SourceField(FieldInfo Field)
{
    private const string TimeSuffix = "Ms";

    public string Name => IsTime && Field.DeclaringType!.GetField(Field.Name[..^TimeSuffix.Length]) == null
        ? Field.Name[..^TimeSuffix.Length]
        : Field.Name;

    public bool IsTime => Field.Name.EndsWith(TimeSuffix, StringComparison.Ordinal);

    public bool IsAngle => Field.IsDefined(typeof(FixedRadAttribute)) && !Field.IsDefined(typeof(FixedNumberAttribute));

    /// <summary>The kind of record that its ids name; null where that is not said.</summary>
    public Type? RecordType => Field.GetCustomAttribute<ResIdAttribute>()?.ResType;

    public static IEnumerable<SourceField> Of(Type type) =>
        RecordLayout.Fields(type).ToArray().Where(stored => stored.Field.IsPublic).Select(stored => new SourceField(stored.Field));
}
