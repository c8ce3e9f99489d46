/*
 * Checks that the interface keeps clear of a screen cut-out, whose height comes from the host
 * file, and that a root follows the player's own setting. Screen, host and render level are set
 * before the window is built, because the element's position depends on them.
 */
namespace Vexmoor.Client.Tests;

public sealed class NotchTests : WindowTest
{
    [Theory]
    [InlineData(RenderLevel.Low, ScreenOrientation.LandscapeLeft, 57.04)]
    [InlineData(RenderLevel.High, ScreenOrientation.LandscapeLeft, 82.5)]
    [InlineData(RenderLevel.High, ScreenOrientation.LandscapeRight, 20)]
    public void AnElementMovesOnlyFromTheCutOutOnItsOwnSide(RenderLevel level, ScreenOrientation screen, double x)
    {
        File.WriteAllText(Path.Combine(Home, "host.txt"), "getNotchHeight=90");
        // Dropping the host makes the height of 90 written above take effect.
        AppUtil.Host = null;
        Screen.Resize(2400, 1080);
        UINotchAdjustMgr.Instance.SetRenderLevel(level);
        Show("""<UINotchAdjust name="Element" left="20" top="0" size="50" orientation="LandscapeLeft" mode="Pos" orgVal="20"/>""");

        Find<UINotchAdjust>("Element").Adapt(screen);

        // The shift is added to orgVal 20: 62.5 at High, 37.04 at Low, and nothing when the
        // cut-out is on the other side.
        Assert.Equal(x, Find<UINotchAdjust>("Element").RectTransform.AnchoredPosition.X, 0.02);
    }

    [Fact]
    public void ARootFollowsThePlayersSetting()
    {
        Show("""<UINotchRootAdjust name="Root"/>""");

        GameSettings.Instance.BattleNotchAdjust = 0.5f;

        // A setting of 0.5 takes 50 units off the width, without a frame in between.
        Assert.Equal(1334 - 50, Find<UINotchRootAdjust>("Root").RectTransform.Size.X, 0.5);
    }
}
