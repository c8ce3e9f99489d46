namespace Vexmoor.Client;

/// <summary>Makes textures of picture files.</summary>
public static class TextureUtility
{
    /// <summary>A damaged TGA file throws; any other damaged file gives a texture of one pixel.</summary>
    public static Texture2D LoadTexture(byte[] datas, string ext) =>
        ext.ToLowerInvariant() is "tga" or ".tga" ? TGALoader.LoadFromData(datas) : Texture2D.FromImage(datas) ?? new Texture2D(1, 1);
}
