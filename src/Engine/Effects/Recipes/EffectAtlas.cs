namespace Vexmoor.Engine;

/// <summary>What all effects share: their grey pictures in the cells of one texture, and the colours of sides and qualities.</summary>
public sealed class EffectAtlas(string[] pictures, Color[] sideColors, Color[] qualityColors) : Asset, IStoredAsset
{
    /// <summary>Of this asset and of its texture.</summary>
    public const string AssetName = "effect-atlas";

    /// <summary>The kind of names for <see cref="NamesAttribute"/>.</summary>
    public const string PictureNames = "effect picture";

    public const int Columns = 16;
    public const int Rows = 8;

    private const int ShadesOfSide = 3;

    private static readonly EffectAtlas Plain = new([], [], []);
    private static EffectAtlas? _shared;

    static EffectAtlas() => Assets.Changed += static () => _shared = null;

    /// <summary>Without content, one whose pictures are plain squares.</summary>
    internal static EffectAtlas Shared => _shared is { IsAlive: true } ? _shared : (_shared = Assets.Load<EffectAtlas>(AssetName)) ?? Plain;

    internal Texture2D Texture =>
        field is { IsAlive: true } ? field : field = (this == Plain ? null : Assets.Load<Texture2D>(AssetName)) ?? Grey();

    public static Asset Read(BinaryReader reader) =>
        new EffectAtlas(reader.ReadEach(reader.ReadString), reader.ReadEach(reader.ReadStruct<Color>),
            reader.ReadEach(reader.ReadStruct<Color>));

    /// <summary>The side colours are light, main and dark for the own side, then for the other.</summary>
    public void Write(BinaryWriter writer)
    {
        writer.WriteEach(pictures, writer.Write);
        writer.WriteEach(sideColors, writer.WriteStruct);
        writer.WriteEach(qualityColors, writer.WriteStruct);
    }

    /// <summary>The texture coordinates of a point of a cell, given from -1 to 1 with y up. Cells are counted from the top left.</summary>
    internal static Vector2 Uv(int cell, float x, float y) =>
        new(((cell % Columns) + 0.5f + (x / 2)) / Columns, 1 - (((cell / Columns) + 0.5f - (y / 2)) / Rows));

    /// <summary>An unknown name gives the first picture.</summary>
    internal int CellOf(string picture) => Math.Max(0, Array.IndexOf(pictures, picture));

    internal Color ColorOf(ColorSource source, EffectSide side, int quality) => source switch
    {
        _ when this == Plain => Color.White,
        ColorSource.Quality => qualityColors[Math.Clamp(quality, 0, qualityColors.Length - 1)],
        _ => sideColors[(side == EffectSide.Own ? 0 : ShadesOfSide) + (source - ColorSource.SideLight)],
    };

    private static Texture2D Grey()
    {
        var texture = new Texture2D(1, 1);
        texture.SetPixel(0, 0, new Color(0.5f, 0.5f, 0.5f));
        return texture;
    }
}

/// <summary>Whose effect it is, as the viewer sees it.</summary>
public enum EffectSide
{
    Own,
    Other,
}
