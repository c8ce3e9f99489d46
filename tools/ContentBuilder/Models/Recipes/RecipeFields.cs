/*
 * Fills typed objects from JSON by reflection. Read walks the fields that are written, finds the
 * property for each through Of and passes the value to ReadValue, which picks a reader from Values
 * by the property's type, or ReadWord for an enum. An unknown field or word ends in a
 * RecipeException that is given the known ones; a value of the wrong kind ends in a
 * FormatException that tells what the field takes. A property type that is no enum needs an entry
 * in Values before it can be read.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Reads an entry of a recipe into an object whose properties are its fields, written with a small letter first. A field that is
/// missing or null keeps the property's value.
/// </summary>
public static class RecipeFields
{
    /// <summary>
    /// Holds the field table of each type once it has been built, so later entries of that type
    /// need no reflection to find their properties.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Dictionary<string, PropertyInfo>> Known = new();

    /// <summary>What is written for a value of each type, and how that is read.</summary>
    private static readonly Dictionary<Type, (string Form, Func<JsonElement, object> Read)> Values = new()
    {
        [typeof(int)] = ("whole number", value => value.GetInt32()),
        [typeof(float)] = ("number", value => value.GetSingle()),
        [typeof(bool)] = ("true, 1", value => value.Flag()),
        [typeof(string)] = ("name", value => value.GetString()!),
        [typeof(string[])] = ("name, [names]", value => Array.ConvertAll(value.Items(), item => item.GetString()!)),
        [typeof(float[])] = ("number, [numbers]", value => value.Numbers()),
        [typeof(Vector2)] = ("number, [a, b]", value => Listed(value).Pair()),
        [typeof(Vector3)] = ("number, [x, y, z]", value => Listed(value).Triple()),
        [typeof(Vector4[])] = ("[points]", value => Array.ConvertAll(value.Items(), point => point.Quad())),
        [typeof(Spread)] = ("number, [least, most]", value => Listed(value).Pair() is var pair ? new Spread(pair.X, pair.Y) : default),
        [typeof(LifeKeys)] = ("number, [numbers], [[when, number]]", value => ReadKeys(value)),
        [typeof(JsonElement)] = ("", value => value),
    };

    /// <summary>The fields of a class by the names that stand in the files.</summary>
    public static IReadOnlyDictionary<string, PropertyInfo> Of(Type type) => Known.GetOrAdd(type, type => type.GetProperties()
        .Where(property => property.CanWrite).ToDictionary(property => JsonNamingPolicy.CamelCase.ConvertName(property.Name)));

    public static T Read<T>(JsonElement entry) where T : new()
    {
        IReadOnlyDictionary<string, PropertyInfo> fields = Of(typeof(T));
        // Kept as object so that a struct is boxed once and SetValue writes into that same box;
        // with a variable of type T each call would fill a fresh copy and lose it.
        object target = new T();
        foreach (JsonProperty written in entry.Fields())
        {
            PropertyInfo field = fields.GetValueOrDefault(written.Name)
                ?? throw RecipeException.Unknown("field", written.Name, fields.Keys);
            if (written.Value.IsSet())
            {
                field.SetValue(target, ReadValue(written, field));
            }
        }

        return (T)target;
    }

    internal static string FormOf(PropertyInfo field) =>
        TypeOf(field) is { IsEnum: true } type ? string.Join(", ", Words(type)) : Values[TypeOf(field)].Form;

    /// <summary>Items without a time of their own are spread over a share of the life.</summary>
    internal static IEnumerable<(float When, JsonElement Value)> Timed(JsonElement keys, float share)
    {
        // The place in the whole list counts, timed items included: with a share of 1, [4, [0.2,
        // 5], 6] gives the times 0, 0.2 and 1. Math.Max keeps a single item at time 0 instead of
        // dividing by zero.
        JsonElement[] items = keys.Items();
        return items.Select((item, i) => item.ValueKind == JsonValueKind.Array
            ? (item.Item(0).Number(), item.Item(1))
            : (share * i / Math.Max(1, items.Length - 1), item));
    }

    internal static object ReadWord(string word, Type type, string field) =>
        Enum.TryParse(type, word, ignoreCase: true, out object? value) ? value : throw RecipeException.Unknown(field, word, Words(type));

    /// <summary>
    /// A nullable property is read like the type inside it, so float? uses the reader of float.
    /// </summary>
    private static Type TypeOf(PropertyInfo field) => Nullable.GetUnderlyingType(field.PropertyType) ?? field.PropertyType;

    private static IEnumerable<string> Words(Type type) => Enum.GetNames(type).Select(name => name.ToLowerInvariant());

    private static object ReadValue(JsonProperty written, PropertyInfo field)
    {
        Type type = TypeOf(field);
        try
        {
            return type.IsEnum ? ReadWord(written.Value.GetString()!, type, written.Name) : Values[type].Read(written.Value);
        }
        catch (Exception fault) when (fault is InvalidOperationException or FormatException)
        {
            // GetInt32 and its kin throw InvalidOperationException for a wrong kind and
            // FormatException for a number that does not fit. A RecipeException from ReadWord is
            // neither, so it passes with its own message.
            throw new FormatException($"'{written.Name}' is {written.Value.GetRawText()}, but takes: {FormOf(field)}.", fault);
        }
    }

    private static LifeKeys ReadKeys(JsonElement keys) => new([.. Timed(keys, 1).Select(key => new Vector2(key.When, key.Value.Number()))]);

    /// <summary>
    /// Pair and Triple turn text or an object into zeros without complaint, so other kinds are
    /// refused here; ReadValue catches the bare exception and words the message.
    /// </summary>
    private static JsonElement Listed(JsonElement value) =>
        value.ValueKind is JsonValueKind.Number or JsonValueKind.Array ? value : throw new FormatException();
}
