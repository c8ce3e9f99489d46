/*
 * Sells one wheel's turns in multiples of a fixed bundle. InitUI finds the price option for that
 * bundle and sets the stepper before ShowTotal first reads them; each later change of the stepper
 * runs ShowTotal again. OnBtnBuy closes the window, then either buys at once or leaves the
 * purchase to ShopPayment as a callback when the player owns too little.
 */
namespace Vexmoor.Client;

/// <summary>Sells the turns of a wheel to a player who lacks its tickets: one of its price options, 1 to 99 times.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallLotteryConfirm")]
public sealed class UIHallLotteryConfirm : UIMenu<UIHallLotteryConfirm>
{
    private const int MostPurchases = 99;

    public UILotteryGoodsItem UILotteryGoodsItem = null!;
    public Stepper Amount = null!;
    public Text txtSelectCount = null!;
    public ButtonView btnBuy = null!;

    private EggData _egg = new();
    private uint _turns;
    /// <summary>
    /// Index into BuyHeadPicConsume, passed on with the purchase; -1 when no option has exactly
    /// this number of turns.
    /// </summary>
    private int _option;

    /// <summary>Of one purchase; none when the wheel has no option for these turns.</summary>
    private GoodsData? _cost;

    private int Price => (_cost?.Count ?? 0) * Amount.Value;

    private ViewList<UILotteryGoodsItem> Cells => field ??= new(UILotteryGoodsItem);

    public static void OpenUI(EggData eggData, uint lotteyCount) => ShowWith(window => window.InitUI(eggData, lotteyCount));

    public void InitUI(EggData eggData, uint lotteyCount)
    {
        _egg = eggData;
        _turns = lotteyCount;
        _option = eggData.BuyHeadPicConsume.ToList().FindIndex(option => option.Count == lotteyCount);
        // Only the option's first cost counts. With no option or an empty cost list this is null:
        // the button then shows no price, and tapping it just closes the window.
        _cost = _option >= 0 && eggData.BuyHeadPicConsume[_option].Consumes is [var cost, ..]
            ? GoodsData.Create(cost.Id, (int)cost.Count)
            : null;
        Amount.SetRange(1, MostPurchases);
        Amount.Value = 1;

        IEnumerable<(GoodsData Goods, bool IsGift)> goods = GoodsData.Of(eggData.BuyHeadPicAwards).Select(each => (each, false))
            .Concat(GoodsData.Of(eggData.BuyHeadPicGiveAwards).Select(each => (each, true)));
        Cells.Show(goods, (cell, each) => cell.InitUI(each.Goods, each.IsGift));
        ShowTotal();
    }

    private void ShowTotal()
    {
        // With 10 turns per purchase and the stepper at 3, this shows 30 turns, and Price is three
        // times the cost of one purchase.
        txtSelectCount.SetKey("Shop_Turns", Amount.Value * _turns);
        if (_cost == null)
        {
            btnBuy.HidePrice();
        }
        else
        {
            btnBuy.ShowPrice(Price, ShopPayment.CoinOf(_cost), ShopPayment.Owns(_cost, Price));
        }
    }

    public void OnBtnBuy()
    {
        // Price and turns are read before Close, so the purchase keeps the amount that was on
        // screen at the tap.
        int price = Price;
        uint bought = (uint)Amount.Value * _turns;
        Close();
        if (_cost == null)
        {
            return;
        }

        if (ShopPayment.Owns(_cost, price))
        {
            Buy();
        }
        else
        {
            ShopPayment.CoverShortfall(_cost, price, Localization.GetText("HallStore_BirdBoxTitle"),
                _egg.BuyHeadPicAwards.Concat(_egg.BuyHeadPicGiveAwards), Buy);
        }

        void Buy() => BagDataMgr.Instance.SendEggStoreCostCandy(_egg.Id, (uint)_option, bought, _turns);
    }

    protected override void OnInitialize()
    {
        Amount.OnValueChanged.Add(_ => ShowTotal());
        BagDataMgr.Instance.LoginDlg += Close;
    }

    /// <summary>
    /// The manager's event would otherwise keep a reference to this window and go on calling Close
    /// on it.
    /// </summary>
    protected override void OnUninitialize() => BagDataMgr.Instance.LoginDlg -= Close;
}
