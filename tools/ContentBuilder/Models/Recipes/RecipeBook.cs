using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>One file of recipes. Colours, materials, kits, bodies and weapons are looked up in it alone.</summary>
public sealed class RecipeBook(JsonElement root)
{
    public JsonElement Root => root;

    public JsonElement this[string section] => root.Field(section);

    public static RecipeBook Parse(string json) => new(JsonSerializer.Deserialize<JsonElement>(json));

    public static RecipeBook Open(BuildContext context, string file) => new(context.ReadJson<JsonElement>(file));

    /// <summary>The same recipes with other colours under some names of the palette.</summary>
    public RecipeBook Repainted(JsonElement colors) => colors.IsSet()
        ? new(root.With(JsonSerializer.SerializeToElement(new { palette = this["palette"].With(colors) })))
        : this;

    public Paint FindPaint(string name)
    {
        string[] words = this["palette"].Entry(name, "colour").GetString()!.Split(' ');
        JsonElement material = this["materials"].Entry(words.Length > 1 ? words[1] : "paint", "material");
        var finish = new Vector4(
            material.Field("gloss").Number(), material.Field("metal").Number(), material.Field("glow").Number(),
            material.Field("grain").Number());
        return new Paint(RecipeJson.Rgb(words[0]), finish, material.Field("scale").Scale(), name == "camp");
    }
}

/// <summary>A colour of the palette with its material; <paramref name="Finish"/> is gloss, metal, glow and grain.</summary>
public sealed record Paint(Vector3 Rgb, Vector4 Finish, Vector3 GrainScale, bool IsTeam);
