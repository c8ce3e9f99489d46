using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Reads the terse JSON of recipes, where a missing field and a null both mean "the default".</summary>
public static class RecipeJson
{
    public static bool IsSet(this JsonElement value) => value.ValueKind is not (JsonValueKind.Undefined or JsonValueKind.Null);

    public static JsonElement Field(this JsonElement owner, string name) =>
        owner.ValueKind == JsonValueKind.Object && owner.TryGetProperty(name, out JsonElement value) ? value : default;

    /// <summary>The entry itself. A field beside those in <paramref name="known"/> is an error, as nothing would read it.</summary>
    public static JsonElement Only(this JsonElement entry, params string[] known) =>
        entry.Fields().Select(field => field.Name).Except(known).FirstOrDefault() is { } unknown
            ? throw RecipeException.Unknown("field", unknown, known)
            : entry;

    public static JsonElement Item(this JsonElement list, int index) =>
        list.ValueKind == JsonValueKind.Array && index < list.GetArrayLength() ? list[index] : default;

    public static JsonElement Or(this JsonElement value, JsonElement fallback) => value.IsSet() ? value : fallback;

    /// <summary>The entry of a named collection; an unknown name is an error that offers the nearest one.</summary>
    public static JsonElement Entry(this JsonElement owner, string name, string kind) =>
        owner.Field(name).IsSet() ? owner.Field(name) : throw RecipeException.Unknown(kind, name, owner.Fields().Select(f => f.Name));

    /// <summary>The object's fields, with those of another laid over them.</summary>
    public static JsonElement With(this JsonElement owner, JsonElement changes)
    {
        var fields = owner.Fields().ToDictionary(field => field.Name, field => field.Value);
        foreach (JsonProperty change in changes.Fields())
        {
            fields[change.Name] = change.Value;
        }

        return JsonSerializer.SerializeToElement(fields);
    }

    public static IEnumerable<JsonProperty> Fields(this JsonElement owner) =>
        owner.ValueKind == JsonValueKind.Object ? owner.EnumerateObject() : [];

    /// <summary>The items of a list; a single value counts as a list of one.</summary>
    public static JsonElement[] Items(this JsonElement value) =>
        value.ValueKind == JsonValueKind.Array ? [.. value.EnumerateArray()] : value.IsSet() ? [value] : [];

    public static float Number(this JsonElement value, float fallback = 0) => value.IsSet() ? value.GetSingle() : fallback;

    public static int Whole(this JsonElement value, int fallback = 0) => value.IsSet() ? value.GetInt32() : fallback;

    public static bool Flag(this JsonElement value) =>
        value.ValueKind == JsonValueKind.Number ? value.GetSingle() != 0 : value.ValueKind == JsonValueKind.True;

    public static string? Text(this JsonElement value) => value.IsSet() ? value.GetString() : null;

    public static float[] Numbers(this JsonElement value) => [.. value.Items().Select(item => item.GetSingle())];

    /// <summary>Three numbers of a list from <paramref name="first"/> on; a single number fills all three.</summary>
    public static Vector3 Triple(this JsonElement value, int first = 0) => value.ValueKind == JsonValueKind.Number
        ? new Vector3(value.GetSingle())
        : new Vector3(value.Item(first).Number(), value.Item(first + 1).Number(), value.Item(first + 2).Number());

    public static Vector3 Scale(this JsonElement value) => value.IsSet() ? value.Triple() : Vector3.One;

    public static Vector2 Pair(this JsonElement value, Vector2 fallback = default) => value.ValueKind switch
    {
        JsonValueKind.Number => new Vector2(value.GetSingle()),
        JsonValueKind.Array => new Vector2(value.Item(0).Number(), value.Item(1).Number()),
        _ => fallback,
    };

    public static Vector4 Quad(this JsonElement value) => new(value.Triple(), value.Item(3).Number());

    /// <summary>"#rrggbb" as three numbers from 0 to 1.</summary>
    public static Vector3 Rgb(this JsonElement value, string fallback = "#000000") => Rgb(value.Text() ?? fallback);

    public static Vector3 Rgb(string text) => Color.TryParse(text, out Color color)
        ? color.ToVector().AsVector3()
        : throw new RecipeException($"'{text}' is no colour. Write #rrggbb.", text);
}
