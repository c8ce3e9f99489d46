namespace Vexmoor.Client;

/// <summary>Changes the player's name, for the price of the next change. It closes when the server has taken the name.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallModifyName", true)]
public sealed class UIHallModifyName : UIMenu<UIHallModifyName>
{
    public NameField NameField = null!;
    public ButtonView BtnSure = null!;
    public SceneObject texFreeComment = null!;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    /// <summary>In candy; none for a free change.</summary>
    private static int? Price => (int?)CfgDataMgr.Instance.GetSetNameConsumByCount(RenameCount)?.Consumes.FirstOrDefault()?.Count;

    private static uint RenameCount => (uint)Self.playerProperty.GetProperty(PropertyType.PROPERTY_SETNAMECOUNT);

    public void OnBtnSure()
    {
        if (Self.MakeUserNameLegal(NameField.inputName.Value) == Self.PlayerInfo.UserName)
        {
            UIPopupTips.ShowLocalized("SetName_6");
            return;
        }

        if (NameField.Check() is not { } name)
        {
            return;
        }

        if (Price is { } price)
        {
            AskToPay(price, () => Self.ReqModifyUserName(name));
        }
        else
        {
            Self.ReqModifyUserName(name);
        }
    }

    protected override void OnVisable()
    {
        NameField.inputName.Value = Self.PlayerInfo.UserName;
        NameField.inputName.SelectAll();
        texFreeComment.SetActive(Price == null);
        BtnSure.HidePrice();
        if (Price is { } price)
        {
            BtnSure.ShowPrice(price, isAffordable: BagDataMgr.Instance.CheckBuyEggConsume(price, out _, out _));
        }

        Self.playerProperty.OnIPropertyChange += OnChangeNameSuccess;
        BagDataMgr.Instance.LoginDlg += Close;
    }

    protected override void OnInvisable()
    {
        Self.playerProperty.OnIPropertyChange -= OnChangeNameSuccess;
        BagDataMgr.Instance.LoginDlg -= Close;
    }

    private static void AskToPay(int price, Action rename)
    {
        string title = Localization.GetText("SetName_Title");
        if (!BagDataMgr.Instance.CheckBuyEggConsume(price, out int donuts, out int candy))
        {
            OfferMore();
        }
        else if (PayManager.PayOpened)
        {
            string comment = donuts == 0 ? Localization.GetText("SetName_Comment_0", candy)
                : candy == 0 ? Localization.GetText("SetName_Comment_2", donuts)
                : Localization.GetText("SetName_Comment_1", candy, donuts);
            UIPopupCandyTips.OpenUI((uint)candy, (uint)donuts, rename, title, comment);
        }
        else
        {
            UIPopupDialog.OpenYesNo(title, Localization.GetText("SetName_Comment", price), UIPopupDialog.IfConfirmed(rename));
        }
    }

    private static void OfferMore()
    {
        if (!PayManager.PayOpened)
        {
            UIPopupTips.ShowLocalized("SetName_NOFull");
            return;
        }

        UIPopupDialog.OpenYesNo(Localization.GetText("HallCandy_DiamondBuyComment"), Localization.GetText("HallCandy_AskBuyComment"),
            UIPopupDialog.IfConfirmed(() =>
            {
                DestroyInstance();
                UIHallCharge.OpenUI();
            }));
    }

    private void OnChangeNameSuccess(int type, long oldValue, long newValue)
    {
        if (type == PropertyType.PROPERTY_SETNAMECOUNT)
        {
            UIPopupTips.ShowLocalized("SetName_7", positiveFeedbackAudio: true);
            Close();
        }
    }
}
