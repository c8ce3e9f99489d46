/*
 * Fills a page with goods cells and shows any item in the page's preview area. `Open` logs the
 * made-up player in first, because the page reads that player's portrait, then adds a cell for
 * each type and sets up a few single widgets. A click on a cell and a named state both end in
 * `Preview`, so they show an item in the same way.
 */
namespace Vexmoor.Workbench;

/// <summary>One item of each type; a click previews it. Each type that has a preview of its own is a state.</summary>
public sealed class GoodsCellsScene : GalleryScene
{
    private static readonly Dictionary<string, uint> Previews = new()
    {
        ["skin"] = 10002, ["board"] = 10501, ["portrait"] = 14509, ["frame"] = 15005, ["hit"] = 11503, ["star"] = 11751,
        ["emote"] = 12003, ["bubble"] = 12503, ["banner"] = 13002, ["streak"] = 13503, ["chest"] = 3504,
    };

    private UILink _page = null!;

    protected internal override IEnumerable<string> MoreStates => Previews.Keys;

    public void Tip()
    {
        ShowState("skin");
        // Lays the page out now, as the tip is attached to a cell that has only just been added
        // and has no final place yet.
        Layout.RebuildNow(_page.Transform);
        // Takes the eighth cell, so `OneOfEachType` must give at least eight items.
        UIGoodsItem cell = _page.Get("Cells")!.Transform.GetChild(7).GetComponent<UIGoodsItem>()!;
        UIPopupTipsExt.ShowItem(cell.SceneObject, cell.Data);
    }

    public void Flight()
    {
        // The candy flies to the counter, whose place is only right after the layout.
        Layout.RebuildNow(_page.Transform);
        Image counter = _page.Get<Wallet>("Wallet")!.Candy.Coin;
        UIPopupAwardFly.ShowCandy(100, counter.Sprite, Vector3.Zero, counter.Transform, ITEMTYPE.MONEY);
    }

    protected internal override void ShowState(string state) => Preview(GoodsData.GetGoodsData(Previews[state])!);

    protected internal override void Open()
    {
        MadeUpPlayer.LogIn();
        _page = Assets.Load<Template>("Gallery/GoodsCells")!.Instantiate().GetComponent<UILink>()!;
        foreach (GoodsData goods in UIPopupAwardScene.OneOfEachType())
        {
            // Goods that can be stacked show a count of 12, the others a single one.
            goods.Count = goods.IsMultiply ? 12 : 1;
            UIGoodsItem cell = UIBattleHelper.GetUIGoodsItem()!;
            cell.Transform.SetParent(_page.Get("Cells")!.Transform);
            cell.InitUI(goods, clicked => Preview(clicked.Data!));
            cell.SetShowName(true);
        }

        _page.Get<UIHeadBoxItem>("Framed")!.InitUI(14504, 15004);
        _page.Get<UIHeadBoxItem>("Away")!.InitUI(SelfPlayerInfo.Instance.PlayerInfo.headIconId, 0);
        _page.Get<UIHeadBoxItem>("Away")!.SetGameState(false);
        _page.Get<UIAwardPreviewItem>("Marked")!.InitUI(GoodsData.Create(10003, 1)!);
        _page.Get<ItemShow>("ItemShow")!.InitUI(GoodsData.GetGoodsData(3502));
    }

    private void Preview(GoodsData goods) => _page.Get<UIAwardShow>("Preview")!.InitUI(goods);
}
