namespace Vexmoor.Engine;

/// <summary>Gives each page of an atlas its material.</summary>
public interface ITextureLoader
{
    void Load(AtlasPage page, string path);
}

/// <summary>One texture of an atlas.</summary>
public sealed class AtlasPage(string file)
{
    public string File => file;

    public Material? Material { get; set; }
}

/// <summary>A picture on a page. <c>Size</c> is in pixels; <c>Drawn</c> is where it lay in its drawing, with y up.</summary>
public sealed record AtlasRegion(string Name, AtlasPage Page, Vector2 Size, Rect Drawn, bool IsRotated = false)
{
    /// <summary>The upper left corner of its place on the page.</summary>
    public Vector2 UvA { get; set; }

    /// <summary>The lower right corner.</summary>
    public Vector2 UvB { get; set; }

    /// <summary>Where a point of the picture lies on the page; (0, 0) is the picture's lower left.</summary>
    public Vector2 UvAt(Vector2 share) =>
        UvA + (UvB - UvA) * (IsRotated ? new Vector2(1 - share.Y, 1 - share.X) : new Vector2(share.X, 1 - share.Y));
}

/// <summary>
/// Pictures packed into pages, read from lines "page FILE WIDTH HEIGHT" and, for the page before them,
/// "region NAME X Y WIDTH HEIGHT DRAWN-X DRAWN-Y DRAWN-WIDTH DRAWN-HEIGHT [rotated]". X and Y count pixels from the page's upper left;
/// a rotated picture lies there turned a quarter counter-clockwise.
/// </summary>
public sealed class TextureAtlas
{
    /// <exception cref="FormatException">A line is none of the two.</exception>
    public TextureAtlas(string text, ITextureLoader loader)
    {
        Vector2 pageSize = default;
        foreach (string line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            switch (line.Split(' ', 3))
            {
                case ["page", string file, string size]:
                    pageSize = ValueParser.Parse<Vector2>(size);
                    Pages.Add(new AtlasPage(file));
                    loader.Load(Pages[^1], file);
                    break;
                case ["region", string name, string rest] when Pages.Count > 0:
                    Regions.Add(ReadRegion(name, rest, pageSize));
                    break;
                default:
                    throw new FormatException($"'{line}' is neither a page nor a region of one.");
            }
        }
    }

    public List<AtlasPage> Pages { get; } = [];

    public List<AtlasRegion> Regions { get; } = [];

    public AtlasRegion? FindRegion(string name) => Regions.Find(region => region.Name == name);

    /// <summary>The text counts from the top and textures from the bottom.</summary>
    public void FlipV()
    {
        foreach (AtlasRegion region in Regions)
        {
            region.UvA = region.UvA with { Y = 1 - region.UvA.Y };
            region.UvB = region.UvB with { Y = 1 - region.UvB.Y };
        }
    }

    private AtlasRegion ReadRegion(string name, string rest, Vector2 pageSize)
    {
        const string Rotated = "rotated";
        bool isRotated = rest.EndsWith(Rotated, StringComparison.Ordinal);
        float[] numbers = ValueParser.Numbers(isRotated ? rest[..^Rotated.Length] : rest, 8);
        Vector2 corner = new(numbers[0], numbers[1]), size = new(numbers[2], numbers[3]);
        return new AtlasRegion(name, Pages[^1], size, new Rect(numbers[4], numbers[5], numbers[6], numbers[7]), isRotated)
        {
            UvA = corner / pageSize,
            UvB = (corner + (isRotated ? new Vector2(size.Y, size.X) : size)) / pageSize,
        };
    }
}
