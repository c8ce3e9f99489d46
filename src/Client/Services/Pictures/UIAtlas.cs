namespace Vexmoor.Client;

public enum UIAtlasMode
{
    Atlas = 0,
    Icons = 1,

    /// <summary>Each picture is a texture in a bundle of its own.</summary>
    FullBG = 2,
}

/// <summary>One record of the atlas list: which pictures a bundle holds.</summary>
public sealed class UIAtlas
{
    public UIAtlasMode Mode;

    /// <summary>As the manifest lists it; for full-screen pictures the folder of their bundles.</summary>
    public string ABName = "";

    public string[] Sprites = [];

    /// <summary>How many uses of the bundle the cached sprites hold.</summary>
    public int Count;

    public string BundleOf(string picture) => Mode == UIAtlasMode.FullBG ? $"{ABName}/{picture.ToLowerInvariant()}.ab" : ABName;
}
