/*
 * Checks the mixer by its output: tests play made-up clips, render blocks without a sound device
 * and look at the samples or at which voices still play. Skip and Render move the mixer's time on,
 * so nothing waits for a real clock. The buses are shared, but each test has a mixer of its own.
 */
namespace Vexmoor.Engine.Tests;

public sealed class MixerTests
{
    private static readonly SoundBus Music = new() { Name = "music", IsMusic = true };
    private static readonly SoundBus Effects = new() { Name = "effects", AtOnce = 2 };

    private readonly Mixer _mixer = new();

    [Fact]
    public void ALoopGoesOnAtItsFirstSampleAndMusicWhereItStopped()
    {
        var ramp = new AudioClip(new SoundRules { Bus = Music, Resumes = true }, new Recording([1000, 2000, 3000], 1, Mixer.Rate));
        var loop = new VoiceSettings { Loop = true };
        IEnumerable<float> Samples(int count) => Render(count).Select(value => MathF.Round(value * short.MaxValue));

        Voice music = _mixer.Play(ramp, loop);
        // The second block goes on at 2000, where the first left off, so the loop has no seam
        // between blocks.
        Assert.Equal([1000, 2000, 3000, 1000, 2000, 3000, 1000, 2000], Samples(4).Concat(Samples(4)));

        music.Stop();
        _mixer.Skip(1);
        _mixer.Play(ramp, loop);
        // Eight samples were played and 8 % 3 = 2, so the music resumes at the third sample and
        // wraps round.
        Assert.Equal([3000, 1000], Samples(2));
    }

    [Fact]
    public void AFullBusDropsTheLowestAndOldestOrRefusesALowerNewcomer()
    {
        Voice Play(int priority) => _mixer.Play(Tone(new SoundRules { Bus = Effects, Priority = priority }), new VoiceSettings());

        Voice oldest = Play(2), second = Play(2), lower = Play(1), equal = Play(2);
        // The bus holds two. Priority 1 is below both and is refused, while the last one equals
        // them and takes the place of the oldest.
        Assert.Equal([false, true, false, true], new[] { oldest, second, lower, equal }.Select(voice => voice.IsPlaying));
    }

    [Fact]
    public void OneSoundKeepsItsGapAndStepsGiveWayToACrowd()
    {
        AudioClip step = Tone(new SoundRules { IsLeftOutInCrowds = true }), blow = Tone(new SoundRules { IsBlow = true });
        bool Plays(AudioClip clip) => _mixer.Play(clip, new VoiceSettings()).IsPlaying;

        // The second call comes at the same moment and falls within the clip's gap.
        Assert.Equal([true, false], [Plays(step), Plays(step)]);
        for (int i = 0; i < 13; i++)
        {
            Plays(blow);
        }

        // The crowd still counts after half a second, and no longer after 1.1.
        _mixer.Skip(0.5);
        Assert.False(Plays(step));
        _mixer.Skip(0.6);
        Assert.True(Plays(step));
    }

    [Fact]
    public void TheDeepestDuckWinsAndTheMusicComesBack()
    {
        // This silences the effects, so only their ducking of the music is measured.
        _mixer.SoundVolume = Mixer.Silence;
        _mixer.Play(Tone(new SoundRules { Bus = Music }), new VoiceSettings { Group = AudioGroupType.Bgm, Loop = true });
        float full = LevelAfter(0.1);
        _mixer.Play(Tone(new SoundRules { Bus = Effects, Duck = 6 }), new VoiceSettings());
        _mixer.Play(Tone(new SoundRules { Bus = Effects, Duck = 3 }), new VoiceSettings());

        // 6 decibels down is 10^(-6 / 20) = 0.501. Adding both ducks up to 9 would give 0.355.
        Assert.Equal(0.501, LevelAfter(0.1) / full, 0.005);
        // The effects last one second, so both have ended by now.
        Assert.Equal(1.0, LevelAfter(1.3) / full, 0.005);
    }

    [Fact]
    public void TheSumNeverPassesTheCeiling()
    {
        for (int i = 0; i < 6; i++)
        {
            // Each call makes a new clip, so the gap of a single sound holds none of them back.
            _mixer.Play(Tone(new SoundRules()), new VoiceSettings());
        }

        // Six tones of 10000 / 32767 add up to about 1.83 at full volume, so the sum must be held
        // down, yet not much below the ceiling.
        Assert.InRange(Render(2000).Max(), 0.85f, 0.892f);
    }

    [Fact]
    public async Task ShippedMusicDecodesToItsLoopLengthAndTakesAreOneSound()
    {
        AudioClip music = Assets.Load<AudioClip>("music/battle-fight")!, swing = Assets.Load<AudioClip>("battle/swing")!;
        await music.Preload();
        _mixer.Play(music, new VoiceSettings(), startSeconds: 5f);

        Assert.Equal(3067826, music.NextTake().ReadyFrames);
        Assert.InRange(Render(Mixer.Rate).Max(), 0.02f, 0.5f);
        Recording[] takes = [.. Enumerable.Range(0, 200).Select(_ => swing.NextTake())];
        Assert.Equal(4, takes.Distinct().Count());
        // Pairing the list with itself moved on by one compares neighbours: no take comes twice in
        // a row.
        Assert.DoesNotContain(takes.Zip(takes.Skip(1)), pair => pair.First == pair.Second);
    }

    /// <summary>
    /// One second of a constant value, so that any sample read from it shows the gain directly.
    /// </summary>
    private static AudioClip Tone(SoundRules rules) =>
        new(rules, new Recording([.. Enumerable.Repeat<short>(10000, Mixer.Rate)], 1, Mixer.Rate));

    private float[] Render(int frames)
    {
        var block = new Vector2[frames];
        _mixer.Render(block);
        return [.. block.Select(frame => frame.X)];
    }

    /// <summary>
    /// Renders blocks of 10 milliseconds and keeps the last sample of the last one. The array makes
    /// sure that all of them are rendered, as each moves the mixer on.
    /// </summary>
    private float LevelAfter(double seconds) =>
        Enumerable.Range(0, (int)(seconds * 100)).Select(_ => Render(Mixer.Rate / 100)[^1]).ToArray()[^1];
}
