namespace Vexmoor.Client;

/// <summary>A popup for a timed exchange. It lists nothing, and no screen of the shop leads to it.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallExchangeTimeGoodsPreview")]
public sealed class UIHallExchangeTimeGoodsPreview : UIMenu<UIHallExchangeTimeGoodsPreview>
{
    public static void OpenUI() => ShowPopup();
}
