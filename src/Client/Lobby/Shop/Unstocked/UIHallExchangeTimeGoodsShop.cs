namespace Vexmoor.Client;

/// <summary>The page of the timed exchange. The server stocks none, so the shop has no tab for it.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallExchangeTimeGoodsShop")]
public sealed class UIHallExchangeTimeGoodsShop : UIAttach
{
    public UIExchangeTimeGoodsRoot UIExchangeTimeGoodsRoot = null!;

    public override uint param => AttachTab.ExchangeTimeGoodsShop;

    public void ShowExchangeTimeGoodsPreview() => UIHallExchangeTimeGoodsPreview.OpenUI();
}

/// <summary>A row of the timed exchange; it has nothing to show.</summary>
public sealed class UIExchangeTimeGoodsRoot : UILink
{
    public Text textTitleName = null!;
    public Image picScene = null!;
    public UIExchangeTimeGoodsItem UIExchangeStoreItem = null!;
}

/// <summary>One cost of an exchange.</summary>
public sealed class UIExchangeTimeGoodsItem : UILink
{
    public Text textCount = null!;
    public UIGoodsItem UIGoodsItem = null!;
}
