namespace Vexmoor.Engine;

/// <summary>The group decides which of the player's two volumes a sound follows.</summary>
public enum AudioGroupType
{
    Default = 0,
    Bgm = 1,
    Effect = 2,
    RoleVoice = 3,
}

/// <summary>The settings of one playback. <c>Pan</c> goes from -1 (left) to 1.</summary>
public record struct VoiceSettings()
{
    public AudioGroupType Group { get; set; }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    public float Pan { get; set; }

    public bool Loop { get; set; }
}

/// <summary>A handle of one playback. After its end, and as the default value, it does nothing.</summary>
public readonly struct Voice
{
    private readonly Channel? _channel;
    private readonly int _playing;

    internal Voice(Channel channel) => (_channel, _playing) = (channel, channel.Playing);

    public bool IsPlaying => _channel is { IsBusy: true } && _channel.Playing == _playing;

    public void Change(VoiceSettings settings)
    {
        if (IsPlaying)
        {
            _channel!.Settings = settings;
        }
    }

    public void Stop(float fadeSeconds = Channel.ShortestFade)
    {
        if (IsPlaying)
        {
            _channel!.FadeOut(fadeSeconds);
        }
    }
}
