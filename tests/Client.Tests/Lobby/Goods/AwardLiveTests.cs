/*
 * Opens real chests on a live server and follows their prizes through the popups to the closed
 * window.
 */
namespace Vexmoor.Client.Tests;

public sealed class AwardLiveTests : LiveGameTest
{
    private const uint Chest = 3503;

    [Fact]
    public void AChestOpensOverTheHallAndItsPrizesAreShownOnce()
    {
        Game.LogIn(level: 4, player => player.Grant(Chest, 3));
        BagDataMgr.Instance.OnOpenRandBox(Chest, 3);
        Driver.WaitFor<UIPopupRandomBox>();
        Driver.WaitFor<UIPopupAward>();
        // Read while the prizes are still on show: the same value after closing proves that they
        // are not counted a second time.
        int candy = BagDataMgr.Instance.CandyShowValue;

        // Single prizes may come before the grid, in varying number.
        while (!UIPopupAward.Instance.Grid.IsActiveAndEnabled)
        {
            Driver.Tap("@Award_Continue");
        }

        Assert.All(UIPopupAward.Instance.Grid.SceneObject.GetComponentsInChildren<UIAwardItem>(),
            cell => Assert.NotNull(cell.Cell.Picture.Sprite));
        Driver.Tap("UIPopupAward/@Common_Get");
        Assert.Equal((false, candy), (UIPopupAward.HasInstance, BagDataMgr.Instance.CandyShowValue));
    }
}
