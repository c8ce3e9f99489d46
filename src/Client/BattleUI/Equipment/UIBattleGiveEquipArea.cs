namespace Vexmoor.Client;

/// <summary>Where equipment is handed to the teammate, by a drop or by a tap after its cell was tapped.</summary>
[NeedsRect]
public sealed class UIBattleGiveEquipArea : PrefabSingleton<UIBattleGiveEquipArea>
{
    public SceneObject Rect_Give = null!;
    public SceneObject Highlight = null!;
    public UIGuideTipConfig GuideButton_Give = null!;

    private EquipmentData? _item;

    public bool IsOpenGiveArea => _item != null;

    /// <summary>Dragged equipment is over the area.</summary>
    public bool IsGiveEquipArea => Highlight.ActiveSelf;

    public override void Initialize() =>
        InputListenerManager.RegisterInputEvent(Rect_Give, new InputCallback { ClickCallBack = OnGiveEquip });

    public override void Uninitialize() => InputListenerManager.UnInputRegister(Rect_Give);

    /// <summary>Offers to give that item, where the mode allows it; none closes the area.</summary>
    public void SetGiveAreaActive(EquipmentData? item)
    {
        bool mayGive = UIBattleHelper.MayOperate && BattleStuff.BattleContext!.ModeCfgBase.TeamModelFuntion.IsGiveEquip;
        _item = mayGive ? item : null;
        Highlight.SetActive(false);
        Rect_Give.SetActive(IsOpenGiveArea);
    }

    /// <summary>Lights the area up while the pointer is over it, and answers whether it is.</summary>
    public bool FollowPointer()
    {
        Highlight.SetActive(IsOpenGiveArea && Rect_Give.Transform.IsTouched());
        return IsGiveEquipArea;
    }

    public void OnGiveEquip()
    {
        if (_item is not { } item)
        {
            return;
        }

        SecondaryPopupViewData question = GuideButton_Give.GuideData;
        question.CancelCallback = () => SetGiveAreaActive(null);
        question.ConfirmCallback = () =>
        {
            SetGiveAreaActive(null);
            Composing.Give(item, () => OnGiven(item));
        };
        UISecondaryPopupView.OpenView(question, item.Res.LocalizedName);
    }

    private static void OnGiven(EquipmentData item)
    {
        UISounds.Play("Sound/UI:equipget");
        BattleState.Instance.ReqPvPCampChat(
            BattleStuff.HostPlayer!.ID, CampText.AboutItem(Localization.GetText("UIBattle_TeamPvp_03"), item), isInitiativeRequest: true);
    }
}
