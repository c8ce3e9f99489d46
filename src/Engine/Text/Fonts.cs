/*
 * Maps a character and a weight to a shared FontFace and remembers the answer. On a miss, For lets
 * Choose walk the fallbacks, which come from Packaged for files in the content folder and from
 * FromSystem for typefaces of the platform. Both reuse the faces they have made, and this matters
 * elsewhere: ShapedText compares faces by reference to find its runs, and GlyphAtlas keys glyphs
 * by the face's Id, so a second object for the same font would split runs and store glyphs twice.
 */
using SkiaSharp;

namespace Vexmoor.Engine;

public enum FontWeight
{
    Regular = 400,
    Medium = 500,
    SemiBold = 600,
    Bold = 700,
}

/// <summary>
/// Chooses the face for a character: Inter, then Noto Sans SC, then whatever the system has. Files are read on first use.
/// </summary>
public static class Fonts
{
    /// <summary>
    /// A null stays stored for a file that could not be read, so the error is logged once and not
    /// for each new character.
    /// </summary>
    private static readonly Dictionary<string, FontFace?> _files = [];
    private static readonly Dictionary<(string Family, int Weight), FontFace> _systemFaces = [];
    private static readonly Dictionary<(int CodePoint, FontWeight Weight), FontFace> _chosen = new(GlyphAtlas.Room);

    /// <summary>
    /// The tests run from heavy to light, so a weight between two steps takes the lighter file: 650
    /// gives Inter-SemiBold.
    /// </summary>
    public static FontFace Main(FontWeight weight) =>
        Packaged(weight switch
        {
            >= FontWeight.Bold => "Inter-Bold",
            >= FontWeight.SemiBold => "Inter-SemiBold",
            >= FontWeight.Medium => "Inter-Medium",
            _ => "Inter-Regular",
        })
        ?? FromSystem(SKTypeface.Default);

    /// <summary>A character that no font has gets the main face, which draws its "missing" box.</summary>
    public static FontFace For(int codePoint, FontWeight weight)
    {
        if (!_chosen.TryGetValue((codePoint, weight), out FontFace? face))
        {
            _chosen[(codePoint, weight)] = face = Choose(codePoint, weight);
        }

        return face;
    }

    private static FontFace Choose(int codePoint, FontWeight weight)
    {
        FontFace main = Main(weight);
        if (codePoint < ' ' || main.Has(codePoint))
        {
            return main;
        }

        // Only two weights are used here, so Regular text takes the Medium file as well.
        FontFace? chinese = Packaged(weight >= FontWeight.SemiBold ? "NotoSansSC-Bold" : "NotoSansSC-Medium");
        if (chinese is not null && chinese.Has(codePoint))
        {
            return chinese;
        }

        SKTypeface? other = SKFontManager.Default.MatchCharacter(
            null, (int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, null, codePoint);
        return other is null ? main : FromSystem(other);
    }

    private static FontFace? Packaged(string name)
    {
        if (_files.TryGetValue(name, out FontFace? face))
        {
            return face;
        }

        string path = Path.Combine(Assets.ContentFolder, "fonts", name + ".ttf");
        var typeface = SKTypeface.FromFile(path);
        if (typeface is null)
        {
            Log.Error($"The font {path} cannot be read, so one of the system stands in. Build the content again.");
        }

        return _files[name] = typeface is null
            ? null
            : new FontFace(typeface, StoredGlyphs.Read(Path.ChangeExtension(path, StoredGlyphs.Extension)));
    }

    /// <summary>
    /// Many characters can lead to the same family and weight, and the key makes them share one
    /// face. Without stored glyphs, its fields are painted on demand.
    /// </summary>
    private static FontFace FromSystem(SKTypeface typeface)
    {
        (string, int) key = (typeface.FamilyName, typeface.FontWeight);
        if (!_systemFaces.TryGetValue(key, out FontFace? face))
        {
            _systemFaces[key] = face = new FontFace(typeface, stored: []);
        }

        return face;
    }
}
