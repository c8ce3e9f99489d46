namespace Vexmoor.Client;

/// <summary>A row of the timed exchange; it has nothing to show.</summary>
public sealed class UIExchangeTimeGoodsRoot : UILink
{
    public Text textTitleName = null!;
    public Image picScene = null!;
    public UIExchangeTimeGoodsItem UIExchangeStoreItem = null!;
}
