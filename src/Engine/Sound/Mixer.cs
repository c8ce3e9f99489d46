namespace Vexmoor.Engine;

/// <summary>Mixes all sounds into one stereo stream: decides who has room, ducks the music, and keeps the sum from clipping.</summary>
public sealed class Mixer
{
    public const int Rate = 44100;

    /// <summary>The volume in decibels from which on nothing is heard.</summary>
    public const float Silence = -80f;

    private const int MostEffects = 28;
    private const int BlowsOfACrowd = 12;
    private const float Ceiling = 0.891f;
    private const float DuckFall = 0.08f;
    private const float DuckRise = 0.7f;
    private const float DuckEndsEarlyBy = 0.4f;
    private const float FocusFade = 0.5f;

    // Beyond the effects there is room for music and for sounds that are fading out.
    private readonly Channel[] _channels = [.. Enumerable.Range(0, MostEffects + 20).Select(_ => new Channel())];
    private readonly Queue<double> _blows = new(4 * BlowsOfACrowd);
    private readonly Lock _lock = new();
    private double _now;
    private int _playings;
    private Glide _duck;
    private Glide _speech;
    private Glide _unfocused;
    private float _limiter = 1f;

    /// <summary>The mixer that is heard. Without a sound device its sounds pass in silence.</summary>
    public static Mixer Main => field ??= SoundOutput.Connect(new Mixer());

    /// <summary>Decibels for the group <see cref="AudioGroupType.Bgm"/>; 0 is full.</summary>
    public float BgmVolume { get; set; }

    /// <summary>Decibels for all other groups.</summary>
    public float SoundVolume { get; set; }

    /// <summary>Decibels added while the window has no focus: 0 to play on, <see cref="Silence"/> to fall silent.</summary>
    public float UnfocusedVolume { get; set; } = -12f;

    internal bool HasFocus { get; set; } = true;

    /// <summary>Starts a sound, unless its rules leave no room for it; then the voice is not playing.</summary>
    public Voice Play(AudioClip clip, VoiceSettings settings, float startSeconds = 0f, float fadeInSeconds = 0f)
    {
        lock (_lock)
        {
            if (Array.Find(_channels, static channel => channel.Clip == null) is not { } free || !Admit(clip))
            {
                return default;
            }

            clip.LastStart = _now;
            free.Start(clip, settings, ++_playings, startSeconds, fadeInSeconds);
            return new Voice(free);
        }
    }

    /// <summary>Fills <paramref name="output"/> with the next frames (left, right). Any one thread may call it.</summary>
    public void Render(Span<Vector2> output)
    {
        output.Clear();
        Advance(output, output.Length);
        foreach (ref Vector2 frame in output)
        {
            float peak = MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y));
            _limiter = MathF.Min(_limiter + (1f - _limiter) * (5f / Rate), Ceiling / MathF.Max(peak, Ceiling));
            frame *= _limiter;
        }
    }

    /// <summary>Has a clip decoded ahead of its first playing, unless there is no device to hear it on.</summary>
    public void Prepare(AudioClip? clip)
    {
        if (SoundOutput.HasDevice)
        {
            clip?.Preload();
        }
    }

    /// <summary>Lets time pass without mixing.</summary>
    internal void Skip(double seconds) => Advance([], (int)Math.Round(seconds * Rate));

    private void Advance(Span<Vector2> output, int frames)
    {
        lock (_lock)
        {
            float seconds = (float)frames / Rate;
            _now += seconds;
            FollowDucking(seconds);
            foreach (Channel channel in _channels)
            {
                if (channel.Clip?.Rules.Bus is not { } bus)
                {
                    continue;
                }

                float volume = channel.Settings.Group == AudioGroupType.Bgm ? BgmVolume : SoundVolume;
                channel.Play(output, frames, volume + _unfocused.Value - (bus.IsMusic ? _duck.Value : bus.UnderSpeech * _speech.Value));
            }
        }
    }

    private void FollowDucking(float seconds)
    {
        (float duck, float speech) = (0f, 0f);
        foreach (Channel channel in _channels)
        {
            if (!channel.IsBusy || (channel.SecondsLeft <= DuckEndsEarlyBy && channel.SecondsPlayed > DuckFall))
            {
                continue;
            }

            SoundRules rules = channel.Clip!.Rules;
            duck = MathF.Max(duck, MathF.Max(rules.Duck, rules.Bus.Duck));
            speech = rules.Bus.IsSpeech ? 1f : speech;
        }

        _duck.Follow(duck, seconds / (duck > _duck.Value ? DuckFall : DuckRise));
        _speech.Follow(speech, seconds / (speech > _speech.Value ? DuckFall : DuckRise));
        _unfocused.Follow(HasFocus ? 0f : UnfocusedVolume, seconds / FocusFade);
    }

    private bool Admit(AudioClip clip)
    {
        SoundRules rules = clip.Rules;
        if (rules.Bus.IsMusic)
        {
            return MakeRoom(clip, rules.Bus.AtOnce, static (_, other) => other.Rules.Bus.IsMusic);
        }

        while (_blows.TryPeek(out double time) && time < _now - 1.0)
        {
            _blows.Dequeue();
        }

        if (rules.IsBlow)
        {
            _blows.Enqueue(_now);
        }

        return _now - clip.LastStart >= rules.Gap
            && !(rules.IsLeftOutInCrowds && _blows.Count > BlowsOfACrowd)
            && MakeRoom(clip, rules.AtOnce, static (own, other) => own == other)
            && MakeRoom(clip, rules.Bus.AtOnce, static (own, other) => own.Rules.Bus.Name == other.Rules.Bus.Name)
            && MakeRoom(clip, MostEffects, static (_, other) => !other.Rules.Bus.IsMusic);
    }

    /// <summary>
    /// At the limit, stops the rival of lowest priority (of equals the oldest), unless the new sound's is lower still.
    /// </summary>
    private bool MakeRoom(AudioClip clip, int limit, Func<AudioClip, AudioClip, bool> areRivals)
    {
        static long Rank(Channel channel) => (long)channel.Clip!.Rules.Priority << 32 | (uint)channel.Playing;

        int count = 0;
        Channel? lowest = null;
        foreach (Channel channel in _channels)
        {
            if (!channel.IsBusy || !areRivals(clip, channel.Clip!))
            {
                continue;
            }

            count++;
            if (lowest == null || Rank(channel) < Rank(lowest))
            {
                lowest = channel;
            }
        }

        if (count < limit)
        {
            return true;
        }

        if (lowest == null || lowest.Clip!.Rules.Priority > clip.Rules.Priority)
        {
            return false;
        }

        lowest.FadeOut(Channel.ShortestFade);
        return true;
    }

    /// <summary>A value that goes to each new target in a straight line.</summary>
    private struct Glide
    {
        private float _target;
        private float _way;

        public float Value { get; private set; }

        public void Follow(float target, float shareOfTheWay)
        {
            if (target != _target)
            {
                (_target, _way) = (target, MathF.Abs(target - Value));
            }

            Value = Mathf.MoveTowards(Value, target, _way * shareOfTheWay);
        }
    }
}
