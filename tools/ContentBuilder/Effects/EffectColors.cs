/*
 * Resolves a colour name by following it through the recipe's colours and the theme's tokens until
 * a literal colour is reached. Find calls itself for each reference and for both halves of a mix.
 * Key is the way in for gradient keys and keeps names of sides and quality as a source instead of
 * a fixed colour.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Looks the colour names of effects up: in their own list, then among the theme's tokens.</summary>
public sealed class EffectColors(RecipeBook book, JsonElement tokens)
{
    /// <summary>
    /// Bounds the chain of references as well as nested mixes, so that a circle ends in an error
    /// and not in a stack overflow.
    /// </summary>
    private const int DeepestMix = 8;

    /// <summary>Light, main and dark of the own side, then of the other.</summary>
    public Color[] Sides => [.. from hue in (string[])["wisp", "ember"] from shade in (int[])[300, 500, 700] select Find($"{hue}.{shade}")];

    public Color[] Qualities => [.. tokens.Field("quality").Items().Select(quality => Color.Parse(quality.Field("frame").Text() ?? ""))];

    public ColorKey Key(float when, string name) => name switch
    {
        "side.300" => new ColorKey(when, default, ColorSource.SideLight),
        "side" or "side.500" => new ColorKey(when, default, ColorSource.Side),
        "side.700" => new ColorKey(when, default, ColorSource.SideDark),
        "quality" => new ColorKey(when, default, ColorSource.Quality),
        _ => new ColorKey(when, Find(name)),
    };

    private static JsonElement Follow(JsonElement from, string path) => path.Split('.').Aggregate(from, (owner, name) => owner.Field(name));

    private Color Find(string name, int depth = 0)
    {
        if (Color.TryParse(name, out Color color))
        {
            return color;
        }

        if (depth > DeepestMix)
        {
            throw new RecipeException($"The colour '{name}' is made of itself.", name);
        }

        JsonElement own = book["colors"].Field(name);
        // A mix is written as two colours and a share: 0.25 lies a quarter of the way from the
        // first to the second.
        if (own.ValueKind == JsonValueKind.Array)
        {
            return Color.Lerp(Find(own[0].GetString()!, depth + 1), Find(own[1].GetString()!, depth + 1), own.Item(2).Number());
        }

        string path = own.Text() ?? name;
        // The path is tried below "color" first, then from the root of the tokens.
        JsonElement token = Follow(tokens.Field("color"), path).Or(Follow(tokens, path));
        return token.ValueKind == JsonValueKind.String
            ? Find(token.GetString()!, depth + 1)
            : throw RecipeException.Unknown("colour", path, book["colors"].Fields().Select(known => known.Name));
    }
}
