namespace Vexmoor.Engine;

/// <summary>Plays sounds for a scene object. They stop when it is deactivated, and do not start again by themselves.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Voice> _oneShots = [];
    private VoiceSettings _settings = new();
    private Voice _voice;

    public AudioClip? Clip { get; set; }

    public AudioGroupType Group
    {
        get => _settings.Group;
        set => Change(_settings with { Group = value });
    }

    public float Volume
    {
        get => _settings.Volume;
        set => Change(_settings with { Volume = value });
    }

    public float Pitch
    {
        get => _settings.Pitch;
        set => Change(_settings with { Pitch = value });
    }

    /// <summary>From -1 (left) to 1, within what the clip's bus allows.</summary>
    public float Pan
    {
        get => _settings.Pan;
        set => Change(_settings with { Pan = value });
    }

    public bool Loop
    {
        get => _settings.Loop;
        set => Change(_settings with { Loop = value });
    }

    /// <summary>True while the clip or a one-shot plays.</summary>
    public bool IsPlaying => _voice.IsPlaying || _oneShots.Exists(static voice => voice.IsPlaying);

    /// <summary>Plays the clip in place of what this source played with the last call.</summary>
    public void Play(float startSeconds = 0f, float fadeInSeconds = 0f)
    {
        _voice.Stop();
        if (IsActiveAndEnabled && Clip is { IsAlive: true })
        {
            _voice = Mixer.Main.Play(Clip, _settings, startSeconds, fadeInSeconds);
        }
    }

    /// <summary>Plays beside the source's own clip, with the settings as they are now.</summary>
    public void PlayOneShot(AudioClip clip, float volumeScale = 1f, float startSeconds = 0f)
    {
        _oneShots.RemoveAll(static voice => !voice.IsPlaying);
        if (IsActiveAndEnabled)
        {
            _oneShots.Add(Mixer.Main.Play(clip, _settings with { Volume = Volume * volumeScale, Loop = false }, startSeconds));
        }
    }

    /// <summary>The sounds fade out by themselves, so the source is free for the next at once.</summary>
    public void Stop(float fadeSeconds = 0f)
    {
        _voice.Stop(fadeSeconds);
        foreach (Voice voice in _oneShots)
        {
            voice.Stop(fadeSeconds);
        }

        _oneShots.Clear();
    }

    protected override void OnDisable() => Stop();

    private void Change(VoiceSettings settings) => _voice.Change(_settings = settings);
}
