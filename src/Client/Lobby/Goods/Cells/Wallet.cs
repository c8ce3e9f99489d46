namespace Vexmoor.Client;

/// <summary>The player's candy and donuts, kept up to date: "Widgets/Wallet". A touch on one says what it is good for.</summary>
public sealed class Wallet : Component
{
    public CurrencyView Candy = null!;
    public CurrencyView Donuts = null!;

    /// <summary>Donuts are never shown while payment is closed.</summary>
    public bool ShowsDonuts = true;

    private BagDataMgr? _bag;

    public void TopUp() => UIHallCharge.OpenUI();

    public void ExplainCandy() => Explain(Candy, ITEMTYPE.MONEY);

    public void ExplainDonuts() => Explain(Donuts, ITEMTYPE.DIAMOND);

    protected override void OnEnable()
    {
        Donuts.SceneObject.SetActive(ShowsDonuts && PayManager.PayOpened);
        _bag = BagDataMgr.Instance;
        _bag.GoodsUpdateDlg += OnGoodsUpdated;
        _bag.LoginDlg += ShowAtOnce;
        ShowAtOnce();
    }

    protected override void OnDisable()
    {
        _bag?.GoodsUpdateDlg -= OnGoodsUpdated;
        _bag?.LoginDlg -= ShowAtOnce;
    }

    private static void Explain(CurrencyView counter, ITEMTYPE type)
    {
        GoodsData? money = GoodsData.GetGoodsData(0, type);
        UIPopupTipsExt.ShowItem(counter.SceneObject, money?.Name, money?.Des, eTipsPos.Below);
    }

    private void ShowAtOnce()
    {
        Candy.Amount.SetAtOnce(_bag!.CandyShowValue);
        Donuts.Amount.SetAtOnce(_bag.DonutsShowValue);
    }

    private void OnGoodsUpdated(ITEMTYPE type)
    {
        Candy.Amount.Value = _bag!.CandyShowValue;
        Donuts.Amount.Value = _bag.DonutsShowValue;
    }
}
