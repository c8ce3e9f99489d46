namespace Vexmoor.Client;

/// <summary>One cost of an exchange.</summary>
public sealed class UIExchangeTimeGoodsItem : UILink
{
    public Text textCount = null!;
    public UIGoodsItem UIGoodsItem = null!;
}
