namespace Vexmoor.Client;

/// <summary>Plays all music and sounds. A clip is named by its resource key, "Sound/UI:click", or with a slash for the colon.</summary>
[AutoCreateSingleton]
[ResourceConfig("Common/AudioManager", useBundle: false)]
public sealed partial class AudioManager : PrefabSingleton<AudioManager>
{
    /// <summary>The kind under which the content build lists the clip names, for <see cref="NamesAttribute"/>.</summary>
    public const string ClipNames = "sound";

    private const float MinVolumeDb = -20f, MaxVolumeDb = 0f;

    /// <summary>Every distance is measured from here.</summary>
    public Transform AudioListenerNode = null!;

    /// <summary>The parent of the effects' sources.</summary>
    public Transform AudioNode = null!;

    public AudioSource BgmSource = null!;

    /// <summary>Sounds are at full volume up to this distance.</summary>
    public float SourceFadeDistance = 20f;

    /// <summary>Sounds are silent from this distance on.</summary>
    public float MaxSourceDistance = 30f;

    private readonly Dictionary<string, string> _keyOfName = [];
    private IReadOnlyDictionary<SystemLanguage, string> _languageNameAppDic = new Dictionary<SystemLanguage, string>();

    /// <summary>The effects' switch. Sounds that it cut off stay silent when it is on again.</summary>
    [Runtime]
    public bool AudioEnable
    {
        get => AudioNode.SceneObject.ActiveSelf;
        set => AudioNode.SceneObject.SetActive(value);
    }

    /// <summary>From 0 to 1.</summary>
    [Runtime]
    public float SoundVolume
    {
        get;
        set => Mixer.Main.SoundVolume = VolumeToDb(field = value);
    } = 1f;

    public static float VolumeToDb(float volume) => volume == 0f ? Mixer.Silence : MinVolumeDb + volume * (MaxVolumeDb - MinVolumeDb);

    public override void Initialize()
    {
        MaxSourceDistance = MathF.Max(SourceFadeDistance, MaxSourceDistance);
        (BgmVolume, SoundVolume) = (1f, 1f);
        Reserve(PreAllocSourceCount);
    }

    /// <summary>Makes ahead what that many sounds at a time need.</summary>
    public void Reserve(int sounds)
    {
        _sounds.EnsureCapacity(sounds);
        ObjectPool<AudioHandle>.Default.Reserve(sounds);
        while (_freeSources.Count + _sounds.Count < sounds)
        {
            _freeSources.Push(CreateSource());
        }
    }

    /// <summary>The share of its volume that a sound keeps at that distance.</summary>
    public float GetVolume(float distance) => distance >= MaxSourceDistance ? 0f
        : distance <= SourceFadeDistance ? 1f
        : (MaxSourceDistance - distance) / (MaxSourceDistance - SourceFadeDistance);

    public AudioClip? GetAudioClip(string? clipName) => EngineResLoader.LoadAsset<AudioClip>(KeyOf(clipName));

    /// <summary>Loads all clips of a folder, "Sound/UI", and has them decoded. One that is loaded late loses its beginning.</summary>
    public void Warmup(string folder)
    {
        string bundle = EngineResABPath.Of(folder).ABName;
        foreach (Asset clip in ABLoader.Instance.LoadAssetSync(bundle, "", isLoadAllAssets: true).AllAssets ?? [])
        {
            Mixer.Main.Prepare(GetAudioClip($"{folder}:{clip.Name}"));
        }

        ABLoader.Instance.UnloadAsset(bundle);
    }

    /// <summary>For a clip that may well be missing.</summary>
    public bool HasAudioClip(string? clipName) => EngineResLoader.Exists<AudioClip>(KeyOf(clipName));

    public EngineResHandle GetAudioClipResHandle(string? clipName) => EngineResLoader.LoadAssetAsync<AudioClip>(KeyOf(clipName));

    /// <summary>The suffix of the role voices' names in each language.</summary>
    public void SetLanguageNameAppend(IReadOnlyDictionary<SystemLanguage, string>? table) =>
        _languageNameAppDic = table ?? _languageNameAppDic;

    public string GetCurrentLanguageAudioFileAppend() =>
        _languageNameAppDic.GetValueOrDefault(Localization.Instance.CurrentLanguageType)?.Trim() ?? "";

    /// <summary>Forgets the clip names. Sounds that play go on.</summary>
    public void Clear() => _keyOfName.Clear();

    /// <summary>"Sound/UI/click" becomes "Sound/UI:click"; a key stays as it is.</summary>
    internal static string ToKey(string name) =>
        !name.Contains(':') && name.LastIndexOf('/') is > 0 and int slash ? $"{name[..slash]}:{name[(slash + 1)..]}" : name;

    // The loader keeps the handles. Holding them here too would keep a released one, and with it silence.
    private string? KeyOf(string? clipName)
    {
        if (string.IsNullOrEmpty(clipName))
        {
            return null;
        }

        return _keyOfName.TryGetValue(clipName, out string? key) ? key : _keyOfName[clipName] = ToKey(clipName);
    }
}
