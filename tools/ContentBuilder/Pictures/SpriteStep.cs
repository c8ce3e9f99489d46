using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using SkiaSharp;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Makes sprites of content/sprites. Widgets ("panel"), icons ("icon/mail") and the bars over pieces ("hud/back") are drawn from SVG
/// into an atlas each; art ("art/logo"), portraits ("portrait/acorn") and the sheets and patterns of the scene ("scene/water") keep a
/// texture of the same name, which is decoded when it is first shown.
/// Equipment ("equipment/111") is an icon in a colour, as equipment.json says.
/// Each scene of the art also gives a backdrop ("backdrop/title"). Pictures with words in them have a folder for each language.
/// </summary>
public sealed class SpriteStep : IContentStep
{
    /// <summary>Pixels for a unit of the design size, so that edges stay sharp in large windows.</summary>
    private const int VectorScale = 2;

    public string Name => "sprites";

    public IReadOnlyList<string> Inputs => ["sprites"];

    public void Build(BuildContext context)
    {
        Dictionary<string, Slices> widgets = Read<Dictionary<string, Slices>>(context, "sprites/widgets/sprites.json") ?? [];
        AddAtlas(context, "widgets", "", (name, sprite) => widgets.GetValueOrDefault(name)?.ApplyTo(sprite) ?? sprite);

        string[] ownColors = Read<IconList>(context, "sprites/icons/icons.json")?.OwnColours ?? [];
        AddAtlas(context, "icons", "icon/", (name, sprite) => sprite with { HasOwnColors = ownColors.Contains(name) });

        AddAtlas(context, "hud", "hud/", WithOwnColors);
        AddEquipment(context);
        AddPictures(context, "art", "art/", Read<Slices[]>(context, "sprites/art/art.json") ?? []);
        AddPictures(context, "portraits", "portrait/", []);
        AddPictures(context, "languages", "LocalizationTex/", []);
        AddPictures(context, "scene", "scene/", []);
    }

    private static T? Read<T>(BuildContext context, string path) =>
        File.Exists(context.FullPath(path)) ? context.ReadJson<T>(path) : default;

    private static void AddEquipment(BuildContext context)
    {
        const string List = "sprites/equipment.json";
        if (Read<Dictionary<string, ColouredIcon>>(context, List) is not { Count: > 0 } items)
        {
            return;
        }

        Drawing Coloured(string id, ColouredIcon item)
        {
            string file = $"sprites/icons/{item.Icon}.svg";
            return File.Exists(context.FullPath(file))
                ? new(id, file, Encoding.UTF8.GetBytes(context.ReadText(file).Replace("\"#fff\"", $"\"{item.Colour}\"")))
                : throw new ContentException(
                    List, RecipeException.LineOf(context.ReadText(List), id),
                    $"Equipment {id} names the icon '{item.Icon}', but there is no {file}.");
        }

        AddAtlas(context, "equipment", "equipment/", [.. items.Select(item => Coloured(item.Key, item.Value))], WithOwnColors);
    }

    private static StoredSprite WithOwnColors(string name, StoredSprite sprite) => sprite with { HasOwnColors = true };

    private static void AddAtlas(BuildContext context, string folder, string prefix, Func<string, StoredSprite, StoredSprite> describe)
    {
        Drawing Load(string file) => new(Path.GetFileNameWithoutExtension(file), file, context.ReadBytes(file));

        AddAtlas(context, folder, prefix, [.. context.Files($"sprites/{folder}", "*.svg").Select(Load)], describe);
    }

    private static void AddAtlas(
        BuildContext context, string name, string prefix, Drawing[] drawings, Func<string, StoredSprite, StoredSprite> describe)
    {
        var atlas = new Atlas([.. drawings.Select(drawing => SvgPicture.ToPng(drawing.File, drawing.Svg, VectorScale))]);
        string texture = $"atlas/{name}";
        byte[] png = atlas.ToPng();
        Texture2D picture = Texture2D.FromImage(png)!;
        context.AddAsset<Texture2D>(texture, writer => Texture2D.Write(writer, png, Atlas.MipLevels));
        foreach ((int index, Drawing drawing) in drawings.Index())
        {
            var sprite = new StoredSprite(texture, atlas.RectOf(index), VectorScale);
            context.AddAsset<Sprite>(prefix + drawing.Name, describe(drawing.Name, sprite).MeasuredIn(picture).Write);
        }
    }

    private static void AddPictures(BuildContext context, string folder, string prefix, Slices[] described)
    {
        foreach (string file in context.Files($"sprites/{folder}").Where(file => Path.GetExtension(file) is ".png" or ".jpg" or ".svg"))
        {
            int scale = Path.GetExtension(file) == ".svg" ? VectorScale : 1;
            byte[] picture = scale == 1 ? context.ReadBytes(file) : SvgPicture.ToPng(file, context.ReadBytes(file), scale);
            SKImageInfo size = SKBitmap.DecodeBounds(picture);
            if (size.IsEmpty)
            {
                context.Error(file, 0, "This is no picture. Save it as PNG or JPEG.");
                continue;
            }

            string name = prefix + Path.ChangeExtension(file, null)[$"sprites/{folder}/".Length..];
            var sprite = new StoredSprite(name, new Rect(0, 0, size.Width, size.Height), scale) { HasOwnColors = true };
            Slices? slices = described.FirstOrDefault(entry => entry.File == Path.GetFileName(file));
            sprite = slices?.ApplyTo(sprite) ?? sprite;
            if (sprite.Border != default && Texture2D.FromImage(picture) is { } pixels)
            {
                sprite = sprite.MeasuredIn(pixels);
            }

            context.AddAsset<Texture2D>(name, writer => Texture2D.Write(writer, picture, Texture2D.AllMipLevels));
            context.AddAsset<Sprite>(name, sprite.Write);
            if (slices?.Kind == "scene")
            {
                Backdrop.Add(context, "backdrop/" + Path.GetFileNameWithoutExtension(file), picture, size);
            }
        }
    }

    /// <summary>The file's other lists are notes for people.</summary>
    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    private sealed record IconList(string[] OwnColours);

    private sealed record ColouredIcon(string Icon, string Colour);

    private sealed record Drawing(string Name, string File, byte[] Svg);

    /// <summary>Border and outside in units, as the lists beside the pictures give them.</summary>
    private sealed class Slices
    {
        public string? File { get; init; }

        public string? Kind { get; init; }

        public Edges Border { get; init; }

        public Edges Outside { get; init; }

        /// <summary>Notes for people, like the fields below.</summary>
        public JsonElement Size { get; init; }

        public JsonElement Name { get; init; }

        public JsonElement Text { get; init; }

        public JsonElement TextColor { get; init; }

        public JsonElement Quality { get; init; }

        public JsonElement Hole { get; init; }

        public StoredSprite ApplyTo(StoredSprite sprite) =>
            sprite with { Border = Border * new Vector2(sprite.PixelsPerUnit), Outside = Outside };
    }
}
