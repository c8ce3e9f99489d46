namespace Vexmoor.Client;

/// <summary>A popup that asks how many of some goods: "Lobby/Bag/AmountForm". A new login closes it, as the bag may have changed.</summary>
public abstract class AmountPopup<T> : UIMenu<T>
    where T : AmountPopup<T>
{
    public Text Title = null!;
    public UIGoodsItem goodsItem = null!;
    public Text txtGoodsName = null!;
    public Text txtDes = null!;
    public Text txtCanGet = null!;
    public AmountPicker Picker = null!;

    private Action<ButtonType>? _onAnswer;

    protected GoodsData Goods { get; private set; } = null!;

    protected void Ask(string title, GoodsData goods, string description, int most, int start)
    {
        Goods = goods;
        Title.Value = title;
        txtGoodsName.Value = goods.Name;
        txtGoodsName.Color = goods.NameColor();
        txtDes.Value = description;
        goodsItem.InitUI(goods);
        Picker.SetRange(most, start);
    }

    /// <summary>What this many bring.</summary>
    protected virtual string GainOf(int amount) => "";

    protected virtual string CountLineOf(int amount, int most) => $"<color=#C7B280>{amount}</color>/{most}";

    protected abstract void Act(int amount);

    /// <summary>The popup is gone before the request leaves, so a second click finds nothing to press.</summary>
    protected void Finish()
    {
        int amount = Picker.Value;
        Close();
        Act(amount);
    }

    protected void FinishIfConfirmed(string titleKey, string question)
    {
        _onAnswer = UIPopupDialog.IfConfirmed(Finish);
        UIPopupDialog.Open2(
            Localization.GetText(titleKey), question, Localization.GetText("Common_Ok"), Localization.GetText("Common_Cancel"), _onAnswer);
    }

    protected sealed override void OnInitialize()
    {
        Picker.OnValueChanged.Add(OnAmountChanged);
        BagDataMgr.Instance.LoginDlg += Close;
    }

    protected sealed override void OnUninitialize()
    {
        BagDataMgr.Instance.LoginDlg -= Close;
        UIPopupDialog.Withdraw(_onAnswer);
    }

    private void OnAmountChanged(int amount)
    {
        goodsItem.SetShowCount(true, CountLineOf(amount, Picker.Most));
        txtCanGet.Value = GainOf(amount);
    }
}
