/*
 * Checks the audio manager by what its sources and the mixer show while the test moves the frames.
 * Sounds are judged by the id that PlaySound returns and by the sources that hold a clip, and
 * music by the clip and volume of the one music source. The fades are looked at in the middle as
 * well as at the end, so the frame counts must fit the fade times given in the same test.
 */
namespace Vexmoor.Client.Tests;

public sealed class AudioTests : ClientTest
{
    /// <summary>
    /// The clip's name is the part after the colon, such as "hall-1", and the music tests compare
    /// with that.
    /// </summary>
    private const string Click = "Sound/UI/commonbtn", Town = "Sound/Bgm:hall-1", Fight = "Sound/Bgm:battle-fight";

    private static AudioManager Audio => AudioManager.Instance;

    private static AudioSource[] Busy =>
        [.. Audio.AudioNode.SceneObject.GetComponentsInChildren<AudioSource>().Where(source => source.Clip != null)];

    private static (string?, float) Music => (Audio.BgmSource.Clip?.Name, Audio.BgmSource.Volume);

    [Fact]
    public void AFolderThatWasWarmedUpHasNoSoundThatIsLate()
    {
        float length = 0;
        Audio.Warmup("Sound/UI");
        // No frame runs before the check, so the callback must have been given the length within
        // this call.
        Audio.PlaySound("Sound/UI/eggmachine", onFinishTime: seconds => length = seconds);
        Assert.InRange(length, 1, 2);
    }

    [Fact]
    public void OnlyAcceptedSoundsGetAnIdAndASource()
    {
        Audio.GetAudioClip(Click);
        // Too far away at 11.01, so it gets 0 and uses up no id: the next accepted sound is number
        // 1.
        Assert.Equal(0u, Audio.PlaySound(Click, new Vector3(11.01f, 0, 0)));
        Assert.Equal(0u, Audio.PlaySound("Sound/None:x"));
        // At 10.5 along x the volume is half, and the 100 along z takes nothing from it.
        Assert.Equal(1u, Audio.PlaySound(Click, new Vector3(10.5f, 0, 100)));
        Assert.Equal(0.5f, Assert.Single(Busy).Volume);
        // Sound 1 is still playing, so of 70 tries 63 are accepted, with ids 2 to 64, and 7 are
        // refused. The 65 below shows that those used no ids.
        Assert.Equal(64u, Enumerable.Range(0, 70).Max(_ => Audio.PlaySound(Click)));
        Frames(1, seconds: 5);
        Assert.Empty(Busy);
        Assert.Equal(65u, Audio.PlaySound(Click));
        AcceptErrors("Sound/None:x");
    }

    [Fact]
    public void ALoopFollowsItsNodeUntilItIsStopped()
    {
        Transform node = new SceneObject("Node").Transform;
        node.Position = new Vector3(50, 0, 0);
        uint id = Audio.PlayLoopSound(Click, node);
        Frames(1, seconds: 5);
        FramesUntil(() => Busy.Length == 1);
        // Out of earshot the loop is silent but keeps its source, so it can be heard again when
        // the node returns.
        Assert.Equal(0f, Busy[0].Volume);
        node.Position = new Vector3(-2, 0, 0);
        Frames();
        // Two units to the left give full volume and a pan of -0.5.
        Assert.Equal((1f, -0.5f), (Busy[0].Volume, Busy[0].Pan));
        Audio.StopSound(id);
        Assert.Empty(Busy);
    }

    [Fact]
    public void AChangeOfMusicFadesOutAndThenIn()
    {
        Audio.SetBgm(Town);
        Audio.SetBgmFadeInOut(Fight, 1f);
        // After 30 frames the old music is fading out, after 90 the new one is fading in, and
        // after 125 it has its full volume.
        Frames(30);
        Assert.True(Music is ("hall-1", > 0f and < 1f));
        Frames(60);
        Assert.True(Music is ("battle-fight", > 0f and < 1f));
        Frames(35);
        Assert.Equal(("battle-fight", 1f), Music);
    }

    [Fact]
    public void AnOverlappingChangeBeginsTheNewMusicAfterItsDelayUnlessAnotherComes()
    {
        Audio.SetBgm(Town);
        Audio.ChangeBgm(Fight, delay: 0.5f);
        Frames(25);
        Assert.False(Audio.BgmSource.IsPlaying);
        Frames(10);
        Assert.Equal((("battle-fight", 1f), true), (Music, Audio.BgmSource.IsPlaying));
        Audio.ChangeBgm(Town);
        // Stopping the music before the delay is over must also cancel the change that is waiting.
        Audio.SetBgm("");
        Frames(40);
        Assert.False(Audio.BgmSource.IsPlaying);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(90)]
    public void MusicSetDuringOrAfterAFadeOutPlaysOn(int frames)
    {
        Audio.SetBgm(Town);
        Audio.SetBgmFadeOut(1f);
        // 30 frames end within the fade and 90 after it; in neither case may the old fade silence
        // the new music.
        Frames(frames);
        Audio.SetBgm(Fight);
        Frames(90);
        Assert.Equal(("battle-fight", 1f), Music);
    }

    [Fact]
    public void StoppedMusicDiesAwayThoughItIsStoppedAgain()
    {
        // Decoding runs in the background. Without this wait the first rendered second could be
        // silent for want of samples.
        Task decoding = Audio.GetAudioClip(Town)!.Preload();
        FramesUntil(() => decoding.IsCompleted);
        Audio.SetBgm(Town);
        Audio.SetBgm("");
        Audio.SetBgm("");
        // The first second after the stop is still audible and the fourth no longer; the two calls
        // between only let time go by.
        Assert.True(LoudestOfASecond() > 0.001f);
        LoudestOfASecond();
        LoudestOfASecond();
        Assert.True(LoudestOfASecond() < 0.001f);

        static float LoudestOfASecond()
        {
            var samples = new Vector2[Mixer.Rate];
            Mixer.Main.Render(samples);
            return samples.Max(sample => sample.Length());
        }
    }

    [Fact]
    public void MusicThatFadedInMutedFollowsTheSlider()
    {
        Audio.BgmVolume = 0f;
        Audio.SetBgmFadeIn(Town, 0.1f);
        Frames(10);
        Audio.BgmVolume = 0.5f;
        // The fade ended while the slider stood at 0. The source must still take up 0.5
        // afterwards, and the mixer's value must follow.
        Assert.Equal((("hall-1", 0.5f), -10f), (Music, Mixer.Main.BgmVolume));
    }
}
