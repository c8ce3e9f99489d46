namespace Vexmoor.Client;

/// <summary>The page of the timed exchange. The server stocks none, so the shop has no tab for it.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallExchangeTimeGoodsShop")]
public sealed class UIHallExchangeTimeGoodsShop : UIAttach
{
    public UIExchangeTimeGoodsRoot UIExchangeTimeGoodsRoot = null!;

    public override uint param => AttachTab.ExchangeTimeGoodsShop;

    public void ShowExchangeTimeGoodsPreview() => UIHallExchangeTimeGoodsPreview.OpenUI();
}
