namespace Vexmoor.Client;

/// <summary>A rig with its atlases and the times over which its animations blend. content/assets/README.md describes its file.</summary>
public sealed class SkeletonDataAsset : Asset, IDescribedAsset
{
    public AtlasAsset?[] atlasAssets = [];
    public SkeletonData skeletonData = new();

    /// <summary>With <see cref="toAnimation"/> and <see cref="duration"/>, the pairs that have a blend time of their own.</summary>
    public string[] fromAnimation = [];

    public string[] toAnimation = [];
    public float[] duration = [];
    public float defaultMix;

    private AnimationStateData? _stateData;
    private bool _atlasLoaded;

    /// <summary>Gives the attachments their pictures. Without all its atlases the rig stays unprepared and draws nothing.</summary>
    public void Init()
    {
        if (GetAttachmentLoader() is { } loader)
        {
            skeletonData.Prepare(loader);
        }
    }

    /// <summary>Starts again from an empty rig.</summary>
    public void Reset()
    {
        _atlasLoaded = false;
        skeletonData = new SkeletonData();
        _stateData = null;
        Init();
    }

    public SkeletonData GetSkeletonData(bool quiet = false) => skeletonData;

    /// <summary>The same for every caller until <see cref="Reset"/>.</summary>
    public AnimationStateData GetAnimationStateData()
    {
        if (_stateData == null)
        {
            _stateData = new AnimationStateData(skeletonData);
            FillStateData();
        }
        return _stateData;
    }

    public void FillStateData()
    {
        if (_stateData == null)
        {
            return;
        }

        _stateData.DefaultMix = defaultMix;
        foreach ((string from, string to, float seconds) in fromAnimation.Zip(toAnimation, duration))
        {
            if (from != "" && to != "")
            {
                _stateData.SetMix(from, to, seconds);
            }
        }
    }

    public IAttachmentLoader? GetAttachmentLoader()
    {
        TextureAtlas[] atlases = [.. atlasAssets.Select(asset => asset?.GetAtlas()).OfType<TextureAtlas>()];
        return atlases.Length == atlasAssets.Length ? new AtlasAttachmentLoader(atlases) : null;
    }

    /// <summary>Asks for the textures, the first time it is called.</summary>
    public void LoadAtlas()
    {
        if (_atlasLoaded)
        {
            return;
        }

        _atlasLoaded = true;
        foreach (AtlasAsset? atlas in atlasAssets)
        {
            atlas?.LoadTexRes();
        }
    }

    void IDescribedAsset.Complete()
    {
        Init();
        if (fromAnimation.Length != toAnimation.Length || fromAnimation.Length != duration.Length)
        {
            throw new FormatException("Give fromAnimation, toAnimation and duration the same number of entries.");
        }

        if (fromAnimation.Concat(toAnimation).FirstOrDefault(name => skeletonData.FindAnimation(name) == null) is { } unknown)
        {
            throw new FormatException(Spelling.Unknown("animation", unknown, skeletonData.Animations.Select(known => known.Name)));
        }
    }
}
