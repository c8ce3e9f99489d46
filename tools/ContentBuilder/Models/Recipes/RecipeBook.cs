using System.Text;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>One file of recipes. Colours, materials, kits, bodies and weapons are looked up in it alone.</summary>
public sealed class RecipeBook(JsonElement root)
{
    public JsonElement Root => root;

    public JsonElement this[string section] => root.Field(section);

    public static RecipeBook Parse(string json) => new(JsonSerializer.Deserialize<JsonElement>(json));

    public static RecipeBook Open(BuildContext context, string file)
    {
        var book = new RecipeBook(context.ReadJson<JsonElement>(file));
        RefuseTwins(file, Encoding.UTF8.GetBytes(context.ReadText(file)));
        return book;
    }

    /// <summary>The same recipes with other colours under some names of the palette.</summary>
    public RecipeBook Repainted(JsonElement colors)
    {
        foreach (JsonProperty color in colors.Fields())
        {
            this["palette"].Entry(color.Name, "colour");
        }

        return colors.IsSet() ? new(root.With(JsonSerializer.SerializeToElement(new { palette = this["palette"].With(colors) }))) : this;
    }

    public Paint FindPaint(string name)
    {
        string[] words = this["palette"].Entry(name, "colour").GetString()!.Split(' ');
        JsonElement material = this["materials"].Entry(words.Length > 1 ? words[1] : "paint", "material")
            .Only("gloss", "metal", "glow", "grain", "scale");
        var finish = new Vector4(
            material.Field("gloss").Number(), material.Field("metal").Number(), material.Field("glow").Number(),
            material.Field("grain").Number());
        return new Paint(RecipeJson.Rgb(words[0]), finish, material.Field("scale").Scale(), name == "camp");
    }

    // Of two fields with one name JSON lets the last win, without a word.
    private static void RefuseTwins(string file, ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        Stack<HashSet<string>> names = [];
        while (reader.Read())
        {
            switch (reader.TokenType)
            {
                case JsonTokenType.StartObject:
                    names.Push([]);
                    break;
                case JsonTokenType.EndObject:
                    names.Pop();
                    break;
                case JsonTokenType.PropertyName when !names.Peek().Add(reader.GetString()!):
                    int line = json[..(int)reader.TokenStartIndex].Count((byte)'\n') + 1;
                    throw new ContentException(file, line, $"There already is a '{reader.GetString()}' in this list. Rename one.");
            }
        }
    }
}

/// <summary>A colour of the palette with its material; <paramref name="Finish"/> is gloss, metal, glow and grain.</summary>
public sealed record Paint(Vector3 Rgb, Vector4 Finish, Vector3 GrainScale, bool IsTeam);
