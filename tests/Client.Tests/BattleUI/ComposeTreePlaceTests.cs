namespace Vexmoor.Client.Tests;

public sealed class ComposeTreePlaceTests : SeatedMatchTest
{
    [Fact]
    public void TheWidestCutOutDoesNotPushThePieceTipUnderTheTree()
    {
        Sit(round: 6);
        GameSettings.Instance.BattleNotchAdjust = 1;
        UIEquipComposeTreePanel tree = UIEquipComposeTreePanel.Instance;

        UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(true, UIBattleHelper.GetOwnCards(Host)[0]);
        UISwitchViewControl.Instance.OpenView(tree.SceneObject, EquipmentResManager.Instance.EquipmentList[0]);
        Driver.Pass(0.5);

        Assert.True(tree.IsOpen && BattleHeroTipElement.Instance.IsOpen);
        RectTransform screen = tree.RectTransform;
        Assert.True(tree.Window.RectTransform.BoundsIn(screen).Max.X <= BattleHeroTipElement.Instance.Window.BoundsIn(screen).Min.X);
    }
}
