/*
 * Turns one recording at a time into stereo frames that are added to the mixer's block. Start
 * loads a playback into a channel whose Clip is null; Play then runs once per block, moves the
 * fade and the position, and clears Clip at the end of the recording or of a falling fade. FadeOut
 * only turns the fade downwards, so a stopped channel stays occupied, though no longer busy, until
 * that fade reaches zero.
 */
namespace Vexmoor.Engine;

/// <summary>One place of the mixer: plays a recording at any speed, gliding between levels so that nothing clicks.</summary>
internal sealed class Channel
{
    public const float ShortestFade = 0.02f;

    private Recording _take = null!;
    private double _frame;
    private float _speed;
    private float _gain;
    private float _fade;
    /// <summary>
    /// The sign is the state: negative means told to stop, which IsBusy reads; zero or more means
    /// playing on.
    /// </summary>
    private float _fadePerSecond;
    /// <summary>
    /// Null until the first mixed block, which then starts at its target instead of gliding from
    /// the level of the previous playback.
    /// </summary>
    private Vector2? _level;

    /// <summary>None while the channel is free.</summary>
    public AudioClip? Clip { get; private set; }

    public VoiceSettings Settings { get; set; }

    /// <summary>The serial number of the playback, rising in start order.</summary>
    public int Playing { get; private set; }

    /// <summary>Plays and has not been told to stop.</summary>
    public bool IsBusy => Clip != null && _fadePerSecond >= 0f;

    public float SecondsLeft => Settings.Loop ? float.MaxValue : (float)((_take.Frames - _frame) / _take.Rate);

    public float SecondsPlayed => (float)(_frame / _take.Rate);

    public static float Amplitude(float decibels) => decibels <= Mixer.Silence ? 0f : MathF.Pow(10f, decibels / 20f);

    public void Start(AudioClip clip, VoiceSettings settings, int playing, float startSeconds, float fadeInSeconds)
    {
        SoundRules rules = clip.Rules;
        Clip = clip;
        Settings = settings;
        Playing = playing;
        _level = null;
        _take = clip.NextTake();
        _frame = clip.NextEntry() + Math.Max(startSeconds, 0f) * (double)_take.Rate;
        _speed = 1f + EngineRandom.Range(-rules.Vary, rules.Vary) / 100f;
        _gain = Amplitude(rules.Bus.Level + _take.Gain + EngineRandom.Range(-rules.Bus.GainVary, rules.Bus.GainVary));
        (_fade, _fadePerSecond) = fadeInSeconds > 0f ? (0f, 1f / fadeInSeconds) : (1f, 0f);
    }

    public void FadeOut(float seconds)
    {
        if (Clip is { } clip)
        {
            clip.StoppedAtFrame = _frame;
        }

        _fadePerSecond = -1f / MathF.Max(seconds, ShortestFade);
    }

    /// <summary>Moves on by <paramref name="frames"/>, adding to <paramref name="output"/> unless that is empty.</summary>
    public void Play(Span<Vector2> output, int frames, float decibels)
    {
        // Source frames per output frame: a 22050 Hz recording at normal speed and pitch moves by
        // 0.5. A pitch of zero or less holds the position.
        double step = _speed * Math.Max(Settings.Pitch, 0f) * (double)_take.Rate / Mixer.Rate;
        _fade = Mathf.Clamp01(_fade + _fadePerSecond * frames / Mixer.Rate);
        if (output.IsEmpty)
        {
            _frame += step * frames;
        }
        else
        {
            Add(output, step, decibels);
        }

        if (Settings.Loop)
        {
            _frame %= _take.Frames;
        }

        if (_frame >= _take.Frames || (_fade == 0f && _fadePerSecond < 0f))
        {
            Clip = null;
        }
    }

    private void Add(Span<Vector2> output, double step, float decibels)
    {
        _take.Decode();
        // While the worker has not decoded far enough, the block is left out and _frame stays, so
        // the sound waits instead of losing a part. The two extra frames cover the neighbour that
        // the interpolation reads.
        if (_take.ReadyFrames < Math.Min(_take.Frames, _frame + step * output.Length + 2.0))
        {
            return;
        }

        float pan = Math.Clamp(Settings.Pan, -1f, 1f) * Clip!.Rules.Bus.MaxPan;
        // A pan of 0.5 gives (0.5, 1): the far side gets quieter while the near side stays full.
        Vector2 target = Vector2.Min(new Vector2(1f - pan, 1f + pan), Vector2.One)
            * (_gain * _fade * Settings.Volume * Amplitude(decibels) / short.MaxValue);
        Vector2 level = _level ?? target;
        Vector2 glide = (target - level) / output.Length;
        _level = target;

        foreach (ref Vector2 sample in output)
        {
            int whole = (int)_frame;
            sample += Vector2.Lerp(SampleAt(whole), SampleAt(whole + 1), (float)(_frame - whole)) * (level += glide);
            _frame += step;
        }
    }

    private Vector2 SampleAt(int frame)
    {
        if (frame >= _take.Frames && !Settings.Loop)
        {
            return Vector2.Zero;
        }

        // A loop wraps here, so its last frame blends into its first. With one channel both sides
        // read the same sample.
        int first = frame % _take.Frames * _take.Channels;
        return new Vector2(_take.Samples[first], _take.Samples[first + _take.Channels - 1]);
    }
}
