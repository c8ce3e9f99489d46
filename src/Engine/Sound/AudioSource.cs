namespace Vexmoor.Engine;

/// <summary>Plays sounds for a scene object. They stop when it is deactivated, and do not start again by themselves.</summary>
public sealed class AudioSource : Component
{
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

    public bool IsPlaying => _voice.IsPlaying;

    /// <summary>Plays the clip in place of what this source played with the last call.</summary>
    public void Play(float startSeconds = 0f, float fadeInSeconds = 0f)
    {
        _voice.Stop();
        if (IsActiveAndEnabled && Clip is { IsAlive: true })
        {
            _voice = Mixer.Main.Play(Clip, _settings, startSeconds, fadeInSeconds);
        }
    }

    /// <summary>The sound fades out by itself, so the source can play the next one at once.</summary>
    public void Stop(float fadeSeconds = 0f) => _voice.Stop(fadeSeconds);

    protected override void OnDisable() => Stop();

    private void Change(VoiceSettings settings) => _voice.Change(_settings = settings);
}
