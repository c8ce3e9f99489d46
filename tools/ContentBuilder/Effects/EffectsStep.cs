using System.Text;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Builds the effects: each as a <see cref="ParticleEffect"/> under its name, their atlas, and their small meshes.
/// </summary>
public sealed class EffectsStep : IContentStep
{
    public const string File = "effects/effects.json";

    private const string Tokens = "tokens.json", Recipes = "models/recipes.json", Icons = "sprites/icons";
    private const int MipLevels = 4;

    public string Name => "effects";

    public IReadOnlyList<string> Inputs => [File, Tokens, Recipes, Icons];

    public void Build(BuildContext context)
    {
        var book = RecipeBook.Open(context, File);
        var colors = new EffectColors(book, RecipeBook.Open(context, Tokens).Root);
        var reader = new EffectReader(book, colors);
        Try(context, "", File, () => book.Root.Only("colors", "kits", "effects", "skills", "races", "meshes", "shapes"));
        foreach (JsonProperty effect in book["effects"].Fields())
        {
            Try(context, "effects", effect.Name, () => context.AddAsset<ParticleEffect>(effect.Name, reader.Read(effect.Name).Write));
        }

        foreach (JsonProperty skill in book["skills"].Fields())
        {
            Try(context, "skills", skill.Name, () => CheckSkill(skill.Value, book["effects"]));
        }

        var recipes = RecipeBook.Open(context, Recipes);
        Parallel.ForEach(book["meshes"].Fields(), mesh => Try(context, "meshes", mesh.Name, () => AddMesh(context, recipes, mesh)));
        Try(context, "shapes", "shapes", () => AddAtlas(context, book, colors));
    }

    private static void Try(BuildContext context, string section, string name, Action build)
    {
        try
        {
            build();
        }
        catch (Exception fault) when (fault is RecipeException or InvalidOperationException or FormatException)
        {
            string message = fault is RecipeException ? fault.Message : $"A field has the wrong form. {fault.Message}";
            string text = context.ReadText(File);
            int list = Math.Max(0, text.IndexOf($"\"{section}\":", StringComparison.Ordinal));
            int entry = Math.Max(0, text.IndexOf($"\"{name}\":", list, StringComparison.Ordinal));
            int within = RecipeException.LineOf(text[entry..], (fault as RecipeException)?.Word ?? name);
            context.Error(File, text.AsSpan(0, entry).Count('\n') + Math.Max(1, within), $"In '{name}': {message}");
        }
    }

    private static void CheckSkill(JsonElement skill, JsonElement effects)
    {
        foreach (JsonElement step in skill.Only("by", "steps").Field("steps").Items())
        {
            step.Only("t", "id", "a", "b", "dur", "arch", "from", "to", "size", "stop");
            effects.Entry(step.Field("id").GetString()!, "effect");
        }
    }

    private static void AddMesh(BuildContext context, RecipeBook recipes, JsonProperty mesh)
    {
        JsonElement figure = JsonSerializer.SerializeToElement(new { id = mesh.Name, parts = new { body = mesh.Value } });
        ModelPlan plan = new FigureBuilder(recipes, figure).ToPlan(new SurfaceUse(HasOutline: true, CastsShadow: false));
        context.AddAsset<Model>(EffectReader.ModelName(mesh.Name), (plan with { Studio = LookReader.ReadStudio(recipes) }).Write);
    }

    private static void AddAtlas(BuildContext context, RecipeBook book, EffectColors colors)
    {
        JsonElement shapes = book["shapes"];
        string[] names = [.. shapes.Fields().Select(shape => shape.Name)];
        Dictionary<string, string> drawn = context.Files(Icons, "*.svg").ToDictionary(file => Path.GetFileNameWithoutExtension(file)!);
        var icons = shapes.Fields().SelectMany(shape => shape.Value.Items()).Select(stroke => stroke.Field("icon").Text()).OfType<string>()
            .Distinct().ToDictionary(icon => icon, icon => context.ReadText(
                drawn.GetValueOrDefault(icon) ?? throw RecipeException.Unknown("icon", icon, drawn.Keys)));
        byte[] sources = Encoding.UTF8.GetBytes(shapes + string.Concat(icons.Values));
        byte[] picture = BuildContext.Cached(AtlasPainter.Version, sources, () => AtlasPainter.Paint(shapes, icons));
        context.AddAsset<Texture2D>(EffectAtlas.AssetName, writer => Texture2D.Write(writer, picture, MipLevels));
        context.AddAsset<EffectAtlas>(EffectAtlas.AssetName, new EffectAtlas(names, colors.Sides, colors.Qualities).Write);
        context.AddNames(EffectAtlas.PictureNames, names);
    }
}
