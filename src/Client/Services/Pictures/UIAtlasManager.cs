namespace Vexmoor.Client;

public enum eSpriteSizeType
{
    Null = 0,
    Small = 1,
    Medium = 2,
    Big = 3,
}

/// <summary>Gives sprites and full-screen textures by plain name, from any bundle. An unknown name gives none and is reported.</summary>
[AutoCreateSingleton]
public sealed class UIAtlasManager : Singleton<UIAtlasManager>
{
    public const string ConfigBundle = "artresources/ui/textures/atlasconfig.ab";

    private static readonly string[] IconSizeSuffix = ["", "_s", "_m", "_b"];

    private readonly List<UIAtlas> _atlases = [];
    private readonly Dictionary<string, UIAtlas> _atlasOfPicture = [];
    private readonly Dictionary<string, Sprite> _cachedSprites = [];
    private readonly Dictionary<string, Texture2D> _cachedTextures = [];

    public IReadOnlyList<UIAtlas> Atlases => _atlases;

    public override void Initialize() => Load();

    /// <summary>Reads the atlas list anew and forgets the cached pictures.</summary>
    public void Load()
    {
        _atlases.Clear();
        _atlasOfPicture.Clear();
        _cachedSprites.Clear();
        _cachedTextures.Clear();
        Asset[] records = ABLoader.Instance.LoadAssetSync(ConfigBundle, "", isLoadAllAssets: true).AllAssets ?? [];
        foreach (TextAsset record in records.OfType<TextAsset>())
        {
            Guarded.Call(Add, record);
        }
    }

    /// <summary>The first record that lists the picture.</summary>
    public UIAtlas? SearchAtlas(string? name) => name == null ? null : _atlasOfPicture.GetValueOrDefault(name);

    /// <summary>Not every picture has every size, so a miss is not reported.</summary>
    public Sprite? LoadSprite(string? name, eSpriteSizeType size) => FindSprite(name + IconSizeSuffix[(int)size]);

    /// <summary>For a sprite that may not exist: a miss is not reported.</summary>
    public Sprite? FindSprite(string? name) => SearchAtlas(name) == null ? null : LoadSprite(name);

    public Sprite? LoadSprite(string? name)
    {
        if (name != null && _cachedSprites.GetValueOrDefault(name) is { IsAlive: true } cached)
        {
            return cached;
        }

        if (SearchAtlas(name) is not { Mode: UIAtlasMode.Atlas or UIAtlasMode.Icons } atlas || Read<Sprite>(atlas, name!) is not { } sprite)
        {
            Missing.Report("sprite", name);
            return null;
        }

        atlas.Count++;
        return _cachedSprites[name!] = sprite;
    }

    public Texture2D? LoadTexture(string? name)
    {
        if (name != null && _cachedTextures.GetValueOrDefault(name) is { IsAlive: true } cached)
        {
            return cached;
        }

        if (SearchAtlas(name) is not { Mode: UIAtlasMode.FullBG } atlas || Read<Texture2D>(atlas, name!) is not { } texture)
        {
            Missing.Report("texture", name);
            return null;
        }

        return _cachedTextures[name!] = texture;
    }

    public void UnloadSprite(string name, eSpriteSizeType size) => UnloadSprite(name + IconSizeSuffix[(int)size]);

    /// <summary>Forgets the sprite and gives back one use of its bundle.</summary>
    public void UnloadSprite(string name)
    {
        _cachedSprites.Remove(name);
        if (SearchAtlas(name) is { } atlas)
        {
            ABLoader.Instance.UnloadAsset(atlas.BundleOf(name));
        }
    }

    /// <summary>Gives back the uses of all cached sprites, and forgets every picture.</summary>
    public void UnLoadAll()
    {
        foreach (UIAtlas atlas in _atlases)
        {
            ABLoader.Instance.CalcRefCount(atlas.ABName, -atlas.Count);
            atlas.Count = 0;
        }

        _cachedSprites.Clear();
        _cachedTextures.Clear();
    }

    private static T? Read<T>(UIAtlas atlas, string name)
        where T : Asset => ABLoader.Instance.LoadAssetSync(atlas.BundleOf(name), name, assetType: typeof(T)).Asset as T;

    private void Add(TextAsset record)
    {
        if (JsonMapper.FromJson<UIAtlas>(record.Text) is not { } atlas)
        {
            return;
        }

        _atlases.Add(atlas);
        foreach (string picture in atlas.Sprites)
        {
            _atlasOfPicture.TryAdd(picture, atlas);
        }
    }
}
