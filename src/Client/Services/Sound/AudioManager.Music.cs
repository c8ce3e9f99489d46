namespace Vexmoor.Client;

public sealed partial class AudioManager
{
    private const float DyingSeconds = 2f;

    private Tween? _volumeTween;

    /// <summary>The music's switch. Looping music begins again when it is switched on.</summary>
    [Runtime]
    public bool BgmEnable
    {
        get => BgmSource.SceneObject.ActiveSelf;
        set
        {
            BgmSource.SceneObject.SetActive(value);
            if (value && BgmSource is { Clip: not null, IsPlaying: false, Loop: true })
            {
                BgmSource.Play();
            }
        }
    }

    /// <summary>From 0 to 1.</summary>
    [Runtime]
    public float BgmVolume
    {
        get;
        set
        {
            Mixer.Main.BgmVolume = VolumeToDb(field = value);
            BgmSource.Volume = value * Fade;
        }
    } = 1f;

    /// <summary>The share of the music's volume that a fade lets through.</summary>
    private float Fade
    {
        get;
        set => BgmSource.Volume = BgmVolume * (field = value);
    } = 1f;

    /// <summary>
    /// Loops the clip, ending any fade. A missing clip stops the music. What played before dies away by itself, also under other music.
    /// </summary>
    public void SetBgm(string? clipName) => PlayMusic(GetAudioClip(clipName), loop: true);

    /// <summary>Plays the clip once.</summary>
    public void SetTmpBgm(string? clipName) => PlayMusic(GetAudioClip(clipName), loop: false);

    /// <summary>An empty name fades the music out.</summary>
    public void SetBgmFadeIn(string? clipName, float fadeTime)
    {
        if (string.IsNullOrEmpty(clipName))
        {
            SetBgmFadeOut(fadeTime);
            return;
        }

        PlayMusic(GetAudioClip(clipName), loop: true, fade: 0f);
        if (BgmSource.Clip != null)
        {
            StartFade(from: 0f, to: 1f, fadeTime, then: null);
        }
    }

    public void SetBgmFadeOut(float fadeTime)
    {
        if (BgmSource.Clip != null)
        {
            StartFade(from: 1f, to: 0f, fadeTime, StopMusic);
        }
    }

    /// <summary>Fades the present music out and then the new one in, each over <paramref name="fadeTime"/>.</summary>
    public void SetBgmFadeInOut(string? clipName, float fadeTime)
    {
        if (BgmSource.Clip == null)
        {
            FadeIn();
        }
        else
        {
            StartFade(from: 1f, to: 0f, fadeTime, FadeIn);
        }

        void FadeIn()
        {
            StopMusic();
            SetBgmFadeIn(clipName, fadeTime);
        }
    }

    /// <summary>
    /// Fades the present music out, and <paramref name="delay"/> seconds after that began the new one in, so that they can overlap.
    /// </summary>
    public void ChangeBgm(string clipName, bool loop = true, float fadeOut = 0.8f, float delay = 0.5f, float fadeIn = 0.4f)
    {
        AudioClip? clip = GetAudioClip(clipName);
        Mixer.Main.Prepare(clip);
        delay = BgmSource.IsPlaying ? delay : 0f;
        BgmSource.Stop(fadeOut);
        StartFade(from: 1f, to: 1f, delay, () => PlayMusic(clip, loop, fadeIn: fadeIn));
    }

    public void SetBgmSpeed(float speed) => BgmSource.Pitch = speed;

    private void StopMusic() => PlayMusic(null, loop: false);

    private void PlayMusic(AudioClip? clip, bool loop, float fade = 1f, float fadeIn = 0f)
    {
        _volumeTween?.Kill();
        BgmSource.Stop(DyingSeconds);
        BgmSource.Clip = clip;
        BgmSource.Loop = loop;
        Fade = fade;
        BgmSource.Play(fadeInSeconds: fadeIn);
    }

    private void StartFade(float from, float to, float seconds, Action? then)
    {
        _volumeTween?.Kill();
        _volumeTween = Tween.To(this, () => Fade, value => Fade = value, to, seconds).From(from).OnComplete(then);
    }
}
