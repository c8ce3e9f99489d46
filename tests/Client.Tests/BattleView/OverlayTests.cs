/*
 * Checks that the overlay's delay text is empty before login and then reads like 12(34)Ms; the
 * persistent scene keeps the overlay alive across the change.
 */
namespace Vexmoor.Client.Tests;

public sealed class OverlayTests : LiveGameTest
{
    [Fact]
    public void TheFrameRateOverlayShowsTheDelayOfTheHallsLine()
    {
        FPSManager overlay = Assets.Load<Template>("Gallery/WatchKeys")!.Instantiate().GetComponent<FPSManager>()!;
        overlay.SceneObject.MoveToScene(Scene.Persistent);
        overlay.FpsCanvas.SetActive(true);
        Driver.Pass(1);
        Assert.Equal("", overlay.TxtNetDelay.Value);

        Game.LogIn();
        Driver.Pass(1);

        Assert.Matches(@"^\d+\(\d+\)Ms$", overlay.TxtNetDelay.Value);
    }
}
