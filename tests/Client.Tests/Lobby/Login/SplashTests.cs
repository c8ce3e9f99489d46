/*
 * Gives the boot a scripted splash list and measures the time until the login state begins, or
 * looks at what is shown when a video is missing.
 */
namespace Vexmoor.Client.Tests;

public sealed class SplashTests : ClientTest
{
    /// <summary>
    /// In the third case notes.txt and missing.png add nothing, and the two logos without a usable
    /// time last 1.3 seconds each, 2.6 together. In the last, 8 + 8 is cut to 10.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("logo.png:2.5", 2.5)]
    [InlineData("logo.png:soon;;notes.txt:4;missing.png:4;logo.png", 2.6)]
    [InlineData("logo.png:8;logo.png:8", 10)]
    public void TheSplashLastsAsItsListSaysAndTenSecondsAtMost(string list, double seconds)
    {
        new ScriptedHost().Answers["getSplashList"] = list;
        double start = Time.Now;
        Boot.StartGame();
        Driver.WaitUntil(() => LoginState.IsInstanceActive);
        Assert.InRange(Time.Now - start, seconds - 0.01, seconds + 0.4);
        Assert.False(UIInit.HasInstance);
    }

    [Fact]
    public void AVideoThatCannotBePlayedGivesWayToThePictures()
    {
        new ScriptedHost().Answers["getSplashList"] = "logo.png;missing.mp4";
        Boot.StartGame();
        FramesUntil(() => UIInit.Instance.Splash.Picture != null);
        Assert.Null(UIInit.Instance.GetComponent<VideoPlayer>());
        Assert.Contains(Logged.Entries, entry => entry.Text.Contains("missing.mp4"));
    }
}
