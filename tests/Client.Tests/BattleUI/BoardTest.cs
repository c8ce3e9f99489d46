/*
 * Gives tests of the battle screen short names for its panels, a pair of hands to play with, and
 * one broad check. The panels are looked up through their Instance at every use, so nothing is
 * held on to when one is replaced. AssertInStep compares what is drawn with the data of the player
 * in BattleStuff.LockPlayer, so that player must be set, and it is meant for a moment when no drag
 * is running.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A test that plays board, bench and shop through the input.</summary>
public abstract class BoardTest : SeatedMatchTest
{
    protected static UIBattleVexmoorPresenter Board => UIBattleVexmoorPresenter.Instance;

    protected static UIHeroSelectPanel Shop => UIHeroSelectPanel.Instance;

    protected static UIBattleEquipPanel Depot => UIBattleEquipPanel.Instance;

    protected static BattleHeroTipElement Tip => BattleHeroTipElement.Instance;

    /// <summary>
    /// Made on first use and then kept, so all steps of one test share the same hands and the same
    /// Driver.
    /// </summary>
    protected HandPlayer Hands => field ??= new HandPlayer(Driver);

    protected static string PlaceOf(ChessmanCardData card) => HandPlayer.PlaceOf(card);

    protected static string CellOf(EquipmentData item) => HandPlayer.CellOf(item);

    /// <summary>With no press under way, the screen shows the match as it is, and nothing of a gesture is left.</summary>
    protected void AssertInStep()
    {
        BattlePlayer player = BattleStuff.LockPlayer!;
        // The purse text may trail the real gold, so this waits up to SecondsToPurse and does not
        // compare at once.
        Driver.WaitUntil(() => Info.Text_Money.Value == $"{player.Gold}", seconds: UITopTipGoldTip.SecondsToPurse);
        Assert.All(Shop.HeroSelectList.Index(), slot => Assert.Same(player.GetShopCardByPos(slot.Index), slot.Item.Data));
        Assert.All(Shop.HeroSelectList.Where(slot => slot.Data != null), slot => Assert.Equal(slot.Data!.Res.Name, slot.Text_Name.Value));
        Assert.All(UIChessmanPresenterPanel.Instance.HandCards, slot =>
        {
            Assert.Same(player.GetHandCardByPos(slot.Index), slot.Data);
            // An empty bench place must show no model, and a filled one must show an active one.
            Assert.Equal(slot.Data != null, slot.Model is { ActiveInHierarchy: true });
        });
        // Pieces are held to their cells only while the area can be modified; at other times their
        // figures may stand elsewhere.
        if (player.BattleArea.IsModifiable)
        {
            Assert.All(player.BattleCardsData.Chessmans, piece => AssertStandsOnItsCell(player, piece));
        }

        Assert.False(Board.IsDragChessman || Depot.IsDragEquip);
        Assert.False(ScenePrefabsArea.Instance.Fx_NoSelectArea.ActiveSelf);
        Assert.Equal(Shop.IsOpen, Shop.ViewPanel.SceneObject.ActiveSelf);
        Assert.Equal(Depot.IsOpen, Depot.Window.ActiveSelf);
        Assert.Equal(UIEquipComposeTreePanel.Instance.IsOpen, UIEquipComposeTreePanel.Instance.Window.ActiveSelf);
        Assert.True(Shop.IsOpen || UISwitchViewControl.Instance.CheckIsExitActiveView(BattleSwitchConfig.LeftTipArea));
        // The sell area may be open only together with the tip.
        Assert.True(Tip.IsOpen || !UIBattleSellArea.Instance.IsOpenSellArea);
    }

    protected void Confirm() => Hands.Confirm();

    protected void SetShop(bool open) => Hands.SetShop(open);

    private static void AssertStandsOnItsCell(BattlePlayer player, ChessmanBattleData piece)
    {
        SceneObject figure = UIBattleHelper.FindRole(piece)!.SceneObject;
        // The figure stands in the middle of its cell: a piece at PosX 3, PosY 1 belongs 3.5 along
        // x and 1.5 along z from ArtRoot, with 0.05 allowed for error.
        Vector3 cell = player.BattleArea.Art.ArtRoot.Position + new Vector3(piece.Data.PosX + 0.5f, 0, piece.Data.PosY + 0.5f);
        Assert.True(figure.ActiveInHierarchy);
        Assert.InRange(Vector3.Distance(cell, figure.Transform.Position), 0, 0.05f);
        Assert.NotNull(UIChessmanInfoShowPresenter.Instance.GetMountView(piece.Data));
    }
}
