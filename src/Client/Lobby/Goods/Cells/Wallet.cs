namespace Vexmoor.Client;

/// <summary>The player's candy and donuts, kept up to date: "Widgets/Items/Wallet". A touch on one says what it is good for.</summary>
public sealed class Wallet : Component
{
    public CurrencyView Candy = null!;
    public CurrencyView Donuts = null!;

    /// <summary>Donuts are never shown while payment is closed.</summary>
    public bool ShowsDonuts = true;

    private BagDataMgr? _bag;

    public void TopUp() => UIHallCharge.OpenUI();

    public void ExplainCandy() => Explain(Candy, "item_free_candy_name", "item_free_candy_des");

    public void ExplainDonuts() => Explain(Donuts, "item_pay_candy_name", "item_pay_candy_des");

    /// <summary>Shows the amounts without counting up or down to them.</summary>
    public void ShowAtOnce()
    {
        Candy.Amount.SetAtOnce(BagDataMgr.Instance.CandyShowValue);
        Donuts.Amount.SetAtOnce(BagDataMgr.Instance.DonutsShowValue);
    }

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

    private static void Explain(CurrencyView counter, string titleKey, string textKey) =>
        UIPopupTipsExt.ShowItem(counter.SceneObject, Localization.GetText(titleKey), Localization.GetText(textKey), eTipsPos.Below);

    private void OnGoodsUpdated(ITEMTYPE type)
    {
        Candy.Amount.Value = _bag!.CandyShowValue;
        Donuts.Amount.Value = _bag.DonutsShowValue;
    }
}
