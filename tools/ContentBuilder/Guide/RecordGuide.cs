/*
 * Builds guide pages by reflection over the battle record classes. The constructor starts a walk
 * at the kinds in RecordKind.All and ends with BattleConfig; Add makes a page for a type, and
 * FieldsOf calls Add again for the types of its fields, so the walk reaches nested parts.
 * AddClasses then gives a page to the classes that an entry can name. The walk shares two fields:
 * _seen stops repeats and cycles, and _pages collects the result. Read makes a new walk at each
 * call, while Knows asks a set of names that is built once.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Tells what can stand in battle records, from the same classes that <see cref="RecordBinder"/> fills.</summary>
internal sealed class RecordGuide
{
    /// <summary>What designers call the entries that name a class.</summary>
    private static readonly Dictionary<Type, string> Entries = new()
    {
        [typeof(ComResData)] = "component",
        [typeof(FunctionRes)] = "function",
        [typeof(FunctionClipRes)] = "clip",
        [typeof(TargetFilterRes)] = "filter",
        [typeof(SkillTargetFinderRes)] = "finder",
        [typeof(TargetSorterRes)] = "sorter",
        [typeof(BuffActionRes)] = "action",
        [typeof(BuffEffectCtrlRes)] = "control",
        [typeof(IdentityEffectRes)] = "synergy-effect",
        [typeof(BattleModuleRes)] = "module",
        [typeof(ShapeDefine)] = "shape",
    };

    /// <summary>
    /// Filled at the first question to Knows, because it takes a whole walk to collect the names of
    /// pages and fields.
    /// </summary>
    private static readonly Lazy<HashSet<string>> Names =
        new(() => [.. Read().SelectMany(page => page.Fields.Select(field => field.Name).Prepend(page.Name))]);

    /// <summary>
    /// Also holds the families that AddClasses has done, not just types with a page. FsParamIndex
    /// is in it from the start, so it gets no page: FormOf calls it "slot" instead.
    /// </summary>
    private readonly HashSet<Type> _seen = [typeof(FsParamIndex)];
    private readonly List<GuidePage> _pages = [];

    private RecordGuide()
    {
        foreach (RecordKind kind in RecordKind.All)
        {
            Add(kind.Type);
        }

        Add(typeof(BattleConfig));
    }

    public static IReadOnlyList<GuidePage> Read() => new RecordGuide()._pages;

    /// <summary>What designers call a record, an entry or a part.</summary>
    public static string NameOf(Type type) =>
        type == typeof(BattleConfig) ? "config" : RecordKind.Of(type)?.Word ?? Entries.GetValueOrDefault(type, type.Name);

    /// <summary>Whether that is the name of a class or a field, wherever it may stand.</summary>
    public static bool Knows(string name) => Names.Value.Contains(name);

    /// <summary>
    /// Vector2d and Color have the type code Object, so they are named here. An enum has the code
    /// of its underlying number and counts as single too, which is why Add and FormOf ask for enums
    /// first.
    /// </summary>
    private static bool IsSingleValue(Type type) =>
        Type.GetTypeCode(type) != TypeCode.Object || type == typeof(Vector2d) || type == typeof(Color);

    /// <summary>Types of the runtime speak for themselves.</summary>
    private static bool IsForeign(Type type) => type.Assembly == typeof(object).Assembly;

    /// <summary>
    /// Unwraps lists down to their elements, then adds a page for an enum or for a class of this
    /// program. _seen.Add stands last in each condition, so a type is marked only when it is about
    /// to get a page, and before its fields are walked, so a type that holds itself doesn't recurse
    /// forever.
    /// </summary>
    private void Add(Type type)
    {
        if (RecordLayout.ElementType(type) is { } element)
        {
            Add(element);
        }
        else if (type.IsEnum && _seen.Add(type))
        {
            _pages.Add(new GuidePage(type.Name, FormatGuide.Choices, CodeComments.Of(type),
                [.. Units.ChoicesOf(type).Select(name => new GuideField(name, "", "", CodeComments.Of(type.GetField(name)!)))]));
        }
        else if (!IsSingleValue(type) && !IsForeign(type) && _seen.Add(type))
        {
            // The fresh instance supplies the default values, so the type needs a constructor
            // without parameters. Pages of field types are added during this call and so come
            // before the page of their holder.
            GuideField[] fields = FieldsOf(Activator.CreateInstance(type)!);
            if (RecordKind.Of(type) is { } kind)
            {
                // A record's name stands in front of it.
                fields = [.. fields.Where(field => field.Name != nameof(SkillRes.Name))
                    .Select(field => field.Name == kind.IdField ? field with { Name = "id", Default = "" } : field)];
            }

            string group = type == typeof(BattleConfig) || RecordKind.Of(type) != null ? FormatGuide.Records : FormatGuide.Parts;
            _pages.Add(new GuidePage(NameOf(type), group, CodeComments.Of(type), fields));
            AddClasses(type);
        }
    }

    /// <summary>
    /// Adds a page for each class that an entry of this type can name. Types that have no TypeKey
    /// leave at once.
    /// </summary>
    private void AddClasses(Type holderType)
    {
        object any = Activator.CreateInstance(holderType)!;
        Type? family = (any as SerializableMeta)?.TypeKey ?? (any as SerializableEnumMeta)?.TypeKey;
        if (family == null || !_seen.Add(family))
        {
            // Two kinds of entry may name the same classes.
            return;
        }

        foreach (string name in RecordBinder.ClassesOf(any).Keys)
        {
            // Each name gets a new holder, because the call on the next line puts the chosen class
            // into it, and its Type or TypeKey and its Meta are read afterwards.
            var holder = (MetaHolder)Activator.CreateInstance(holderType)!;
            RecordBinder.ClassesOf(holder)[name]();
            string summary = holder switch
            {
                SerializableMeta { Type: { } named } => CodeComments.Of(named),
                _ => CodeComments.Of(((SerializableEnumMeta)holder).TypeKey.GetField(name)!),
            };
            // Without a Meta the class has nothing to fill in, and its page has no fields.
            // Otherwise both comments are joined, and Trim drops the space when one of them is
            // empty.
            if (holder.Meta != null)
            {
                summary = $"{summary} {CodeComments.Of(holder.Meta.GetType())}".Trim();
            }

            GuideField[] fields = holder.Meta == null ? [] : FieldsOf(holder.Meta);
            // The group is the word for the holder, so the classes of a FunctionRes stand under
            // "function".
            _pages.Add(new GuidePage(name, NameOf(holderType), summary, fields));
        }
    }

    /// <summary>
    /// Describes the fields of the sample, whose current values become the defaults, and sends
    /// their types back to Add, which is how the walk goes deeper. Fields marked with
    /// NoEffectAttribute are left out.
    /// </summary>
    private GuideField[] FieldsOf(object sample)
    {
        // The kind of an entry is said by the name of its class.
        SourceField[] fields = [.. SourceField.Of(sample.GetType()).Where(field =>
            !field.Field.IsDefined(typeof(NoEffectAttribute)) && (sample is not MetaHolder || field.Name != nameof(Type)))];
        Array.ForEach(fields, field => Add(field.Field.FieldType));
        return Array.ConvertAll(fields, field => new GuideField(
            field.Name,
            FormOf(field, field.Field.FieldType),
            Written(field, field.Field.GetValue(sample)),
            CodeComments.Of(field.Field)));
    }

    /// <summary>
    /// Says in words what may be written for a field. The type is passed separately so that a list
    /// can ask again for its element while the attributes still come from the field: a list of
    /// times gives "list: time".
    /// </summary>
    private static string FormOf(SourceField field, Type type)
    {
        if (RecordLayout.ElementType(type) is { } element)
        {
            return $"list: {FormOf(field, element)}";
        }

        string record = field.RecordType is { } kind ? NameOf(kind) : "record";
        // The order of the cases matters: an enum would otherwise pass for a whole number, and the
        // cases with a condition on time or record must come before the plain numbers.
        return type == typeof(FsParamIndex) ? "slot" : Type.GetTypeCode(type) switch
        {
            _ when type.IsEnum => type.Name,
            TypeCode.String => field.Field.IsDefined(typeof(ResourcePathAttribute)) ? "resource key" : "text",
            TypeCode.Boolean => "true, false",
            TypeCode.Int64 => field.IsAngle ? "angle" : "number",
            TypeCode.Int32 when field.IsTime => "time",
            TypeCode.UInt32 when field.RecordType != null => record,
            TypeCode.Int32 or TypeCode.UInt32 => "whole number",
            TypeCode.Single => "number",
            _ when type == typeof(Vector2d) => "point",
            _ when type == typeof(Color) => "colour",
            _ when IsForeign(type) => $"{{{string.Join(", ", SourceField.Of(type).Select(part => part.Name))}}}",
            _ => Selectors.FormOf(type, field.IsTime, record) ?? NameOf(type),
        };
    }

    /// <summary>
    /// Writes a default as a designer would. A time of 2000 becomes "2 s" and 1500 becomes "1500
    /// ms", while 0 and -1 stay bare. A record number of 0 and an enum value of 0 without a name
    /// give nothing, and joined flags are parted by " | ". List items go through the same cases. A
    /// part that is no selector gives nothing.
    /// </summary>
    private static string Written(SourceField field, object? value) => value switch
    {
        null => "",
        uint and 0 when field.RecordType != null => "",
        string text => text,
        bool flag => flag ? "true" : "false",
        FsParamIndex slot => $"{(int)slot}",
        Enum choice => choice.ToString() is var text && text == "0" ? "" : text.Replace(", ", " | "),
        int time when field.IsTime => time is 0 or -1 ? $"{time}" : time % 1000 == 0 ? $"{time / 1000} s" : $"{time} ms",
        long angle when field.IsAngle => string.Create(CultureInfo.InvariantCulture, $"{(decimal)angle / FixedMath.Deg2Rad:0.##} deg"),
        long number => Decimal(number),
        Vector2d point => $"{Decimal(point.x)} {Decimal(point.y)}",
        IList list => string.Join(", ", list.Cast<object>().Select(item => Written(field, item))),
        _ when IsSingleValue(value!.GetType()) => Convert.ToString(value, CultureInfo.InvariantCulture)!,
        _ => Selectors.FormOf(value.GetType(), field.IsTime, "") == null ? "" : WrittenSelector(value),
    };

    /// <summary>The value that a selector can hold itself is its last field.</summary>
    private static string WrittenSelector(object selector)
    {
        // Relies on the order of the fields: the first tells the kind of selector, the last holds
        // the fixed value.
        SourceField[] fields = [.. SourceField.Of(selector.GetType())];
        int slot = (int)fields.First(field => field.Name == nameof(FsIntParam.Index1)).Field.GetValue(selector)!;
        // With Index1 at 2, a kind whose name contains "Entity" gives "entity 2" and other kinds
        // give "slot 2"; a kind that starts with "Fixed" writes its own value and ignores the
        // slot.
        return fields[0].Field.GetValue(selector)!.ToString()! switch
        {
            nameof(DirParamType.None) => "",
            nameof(DirParamType.Select1Select2Offset) => "from 0 to 1",
            var kind when kind.StartsWith("Fixed", StringComparison.Ordinal) => Written(fields[^1], fields[^1].Field.GetValue(selector)),
            var kind => kind.Contains("Entity") ? $"entity {slot}" : $"slot {slot}",
        };
    }

    /// <summary>
    /// Turns a fixed-point number into plain digits: half of FixedMath.One gives "0.5". At most six
    /// decimals are kept, without trailing zeros.
    /// </summary>
    private static string Decimal(long number) => ((decimal)number / FixedMath.One).ToString("0.######", CultureInfo.InvariantCulture);
}
