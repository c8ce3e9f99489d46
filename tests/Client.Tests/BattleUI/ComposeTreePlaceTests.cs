/*
 * Checks how the compose tree shares the screen with the piece tip and the depot, and how it
 * treats a late tap. Both tests open the tip first and then the tree through UISwitchViewControl.
 */
namespace Vexmoor.Client.Tests;

public sealed class ComposeTreePlaceTests : SeatedMatchTest
{
    [Fact]
    public void TheWidestCutOutPushesNeitherThePieceTipNorTheDepotUnderTheTree()
    {
        Sit(round: 6);
        GameSettings.Instance.BattleNotchAdjust = 1;
        UIEquipComposeTreePanel tree = UIEquipComposeTreePanel.Instance;

        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(true, UIBattleHelper.GetOwnCards(Host)[0]);
        UISwitchViewControl.Instance.OpenView(tree.SceneObject, EquipmentResManager.Instance.EquipmentList[0]);
        Driver.Pass(0.5);

        // The edges below mean something only while both panels are open.
        Assert.True(tree.IsOpen && BattleHeroTipElement.Instance.IsOpen);
        // All three windows are measured in the tree's own space, so that their edges can be
        // compared: the depot must end before the tree begins, and the tree before the tip.
        RectTransform screen = tree.RectTransform;
        Rect window = tree.Window.RectTransform.BoundsIn(screen);
        Assert.True(window.Max.X <= BattleHeroTipElement.Instance.Window.BoundsIn(screen).Min.X);
        Assert.True(window.Min.X >= UIBattleEquipPanel.Instance.Window.RectTransform.BoundsIn(screen).Max.X);
    }

    [Fact]
    public void ATapThatEndsAfterTheTreeHasClosedDoesNotOpenItAgain()
    {
        Sit(round: 6);
        UIEquipComposeTreePanel tree = UIEquipComposeTreePanel.Instance;
        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(true, UIBattleHelper.GetOwnCards(Host)[0]);
        UISwitchViewControl.Instance.OpenView(tree.SceneObject, EquipmentResManager.Instance.EquipmentList[0]);
        UIEquipElement pressed = tree.AnimContent.SceneObject.GetComponentsInChildren<UIEquipElement>().Last();

        // Opening the shop closes the tree. The element was picked while the tree was still open,
        // and calling FreshSelect with it plays the tap that ends too late.
        UISwitchViewControl.Instance.OpenView(UIHeroSelectPanel.Instance.SceneObject);
        tree.FreshSelect(pressed);
        // Leaves half a second in which a wrongly reopened tree would show.
        Driver.Pass(0.5);

        Assert.False(tree.IsOpen);
    }
}
