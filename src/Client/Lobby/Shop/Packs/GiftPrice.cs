/*
 * Shows what a pack costs and starts its purchase. Show takes the pack and works out the price,
 * and Refresh then sets the button, again on each change of the bag's data while the component is
 * enabled. OnBuyClick asks for confirmation if the player has enough of the currency, and
 * otherwise leaves the shortfall to ShopPayment; both ways are given the same Buy.
 */
namespace Vexmoor.Client;

/// <summary>A gift pack's price and the button that buys it: "Lobby/Shop/GiftPrice".</summary>
[NeedsRect]
public sealed class GiftPrice : Component
{
    public ButtonView btnBuy = null!;
    public Text txtOriginal = null!;
    public Text textDiscount = null!;
    public SceneObject Reduction = null!;

    /// <summary>
    /// An empty pack stands here until Show is called, so that OnEnable can refresh before that.
    /// The currency is null until then, which hides the price and makes a click do nothing.
    /// </summary>
    private GoodsDetail _pack = new();
    private GoodsData? _currency;
    private int _price;

    private bool IsOnOffer =>
        BagDataMgr.Instance.GalcGoodsInfoByType(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, out List<GoodsDetail> packs) && packs.Contains(_pack);

    public void Show(GoodsDetail pack)
    {
        Consume cost = pack.Consumes.FirstOrDefault() ?? new();
        _pack = pack;
        _currency = GoodsData.GetGoodsData(cost.Id);
        // The first entry of Para is the price to pay, and Count is the full price, shown struck
        // through. An empty Para gives 0, for which no reduction is worked out.
        _price = (int)cost.Para.FirstOrDefault();

        int percentOff = _price > 0 ? Discount.PercentOff(cost.Count, _price) : 0;
        Reduction.SetActive(percentOff > 0);
        txtOriginal.Value = $"<s>{NumberText.Exact(cost.Count)}</s>";
        textDiscount.SetKey("HallStore_11", percentOff);
        Refresh();
    }

    public void OnBuyClick()
    {
        if (_currency == null)
        {
            return;
        }

        // A row shows another pack by the time of the answer, if the shop restocks meanwhile.
        uint packId = _pack.Id;
        string name = Localization.GetCfgText(_pack.Name);
        if (ShopPayment.Owns(_currency, _price))
        {
            string question = Localization.GetText("HallStore_10", _price, _currency.Name, name);
            ShopPayment.Ask(Localization.GetText("HallStore_9"), ShopPayment.QuestionFor(_pack.Awards, question), Buy);
        }
        else
        {
            ShopPayment.CoverShortfall(_currency, _price, name, _pack.Awards, Buy);
        }

        void Buy() => BagDataMgr.Instance.OnBuyGoods(SHOPTYPE.SHOPTYPE_SPECIAL_GIFT, packId, 1);
    }

    /// <summary>
    /// Changes are not heard while the component is disabled, so the button is brought up to date
    /// here.
    /// </summary>
    protected override void OnEnable()
    {
        BagDataMgr.Instance.DataChangeDlg += Refresh;
        Refresh();
    }

    protected override void OnDisable() => BagDataMgr.Instance.DataChangeDlg -= Refresh;

    private void Refresh()
    {
        btnBuy.Interactable = IsOnOffer;
        btnBuy.Label.Key = btnBuy.Interactable ? "Shop_Buy" : "Shop_SoldOut";
        if (btnBuy.Interactable && _currency != null)
        {
            btnBuy.ShowPrice(_price, ShopPayment.CoinOf(_currency), ShopPayment.Owns(_currency, _price));
        }
        else
        {
            btnBuy.HidePrice();
        }
    }
}
