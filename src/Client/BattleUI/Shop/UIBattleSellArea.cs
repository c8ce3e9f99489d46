namespace Vexmoor.Client;

/// <summary>Where a piece is sold, by a drop or by a tap while its tip is open. It stands below the tip or above the purse.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Tips/Element/UIBattleSellArea", true)]
public sealed class UIBattleSellArea : PrefabSingleton<UIBattleSellArea>, ILateUpdate
{
    private const string CoinTrail = "Effect/Prefabs/UI:UI_zc_jinbi_tuowei";
    private const float SaleSeconds = 0.9f;

    public Image Rect_Sell = null!;
    public SceneObject Highlight = null!;
    public UIGuideTipConfig GuideTip_LeftSellArea = null!;
    public UIGuideTipConfig GuideTip_RightSellArea = null!;
    public RectTransform SellModelPoint = null!;
    public SceneObject PriceTicket = null!;
    public Text Text_SellPrice = null!;
    public SceneObject FX_Sell = null!;

    private UIBattleHeroCardElement? _sellCardObj;

    public bool IsOpenSellArea { get; private set; }

    /// <summary>The selected card is over the area.</summary>
    public bool IsSellHeroArea => Highlight.ActiveSelf;

    public bool IsShowingSale => FX_Sell.ActiveSelf;

    public bool IsShowInRight => !GameSettings.Instance.SellPosOn;

    /// <summary>It is shown above the purse.</summary>
    public bool IsAtLeft => !IsShowInRight && Rect_Sell.SceneObject.ActiveSelf;

    /// <summary>The question before a sale; it stands on the side where there is room.</summary>
    public SecondaryPopupViewData Question =>
        (Rect_Sell.Transform.Position.X > 0 ? GuideTip_LeftSellArea : GuideTip_RightSellArea).GuideData;

    /// <summary>What the watched player would get for the card: a full purse takes less than its price.</summary>
    public static int GoldFor(ChessmanCardData card) => Math.Min(card.Res.SellPrice, BattleStuff.LockPlayer!.PurseRoom);

    public override void Initialize() => InputListenerManager.RegisterInputEvent(Rect_Sell.SceneObject, new InputCallback
    {
        PressCallBack = SelectShownCard,
        DragCallBack = () => FollowPointer(),
        CancelCallBack = OnRelease,
    });

    public override void Uninitialize()
    {
        InputListenerManager.UnInputRegister(Rect_Sell.SceneObject);
        ClearSellModel();
    }

    /// <summary>Without a card it opens without a price. It never opens for a guest.</summary>
    public void SetSellAreaActive(bool active, ChessmanCardData? data)
    {
        if (active ? !UIBattleHelper.MayOperate : !IsOpenSellArea)
        {
            return;
        }

        Show(active, data == null ? null : GoldFor(data));
        IsOpenSellArea = Rect_Sell.RaycastTarget = active;
    }

    /// <summary>Lights the area up while the pointer holds a card over it, and answers whether it does.</summary>
    public bool FollowPointer()
    {
        Highlight.SetActive(IsOpenSellArea && UIBattleVexmoorPresenter.Instance.CurPresenterChessman != null
            && UIBattleEquipPanel.Instance.CurSelectEquip == null && Rect_Sell.Transform.IsTouched());
        return IsSellHeroArea;
    }

    /// <summary>Shows the sold piece for a moment, while its gold flies to the purse and its equipment to the depot.</summary>
    public void OnSelledCard(ChessmanCardData data, bool isExitEquip)
    {
        // A purse that is full by now may have taken less than the price.
        ShowSale(BattleStuff.LockPlayer!.PurseRoom > 0 ? data.Res.SellPrice : null);
        _sellCardObj = UIBattleHelper.CreatHeroCard(SellModelPoint);
        _sellCardObj?.ShowFigureOnly(data);
        Transform effects = UIBattleEffectRoot.Instance.Transform;
        FXMoveTrail.Create(CoinTrail, effects, SellModelPoint.Position, UIBattleInfoPanel.Instance.Text_Money.Transform.Position);
        if (isExitEquip)
        {
            UIBattleEquipPanel.Instance.FlyIn(SellModelPoint.Position);
        }
    }

    /// <summary>The match has sold a piece for which there was no room; it flies here from that point of the screen.</summary>
    public void ShowForcedSale(Vector3 start)
    {
        if (!UIBattleHelper.MayOperate)
        {
            return;
        }

        ShowSale(null);
        FXMoveTrail.Create<FXRemoveBattleToStore>(UIBattleEffectRoot.Instance.Transform, start, SellModelPoint.Position);
    }

    public void ClearSellModel()
    {
        _sellCardObj.IfAlive()?.Recycle();
        _sellCardObj = null;
    }

    public void LateUpdate()
    {
        if (Rect_Sell.SceneObject.ActiveSelf)
        {
            RectTransform place =
                IsShowInRight ? BattleHeroTipElement.Instance.SellAreaPoint : UIBattleInfoPanel.Instance.Rect_RightSellPoint;
            Rect_Sell.Transform.Position = place.Middle;
        }
    }

    private void Show(bool shown, int? price)
    {
        CancelInvoke();

        // Before all else, as it fades out the way it looks now.
        Rect_Sell.SceneObject.SetActive(shown);
        ClearSellModel();
        Highlight.SetActive(false);
        FX_Sell.SetActive(false);
        PriceTicket.SetActive(price != null);
        Text_SellPrice.Value = (price ?? 0).ToCachedString();
    }

    private void ShowSale(int? price)
    {
        Show(true, price);
        LateUpdate();
        IsOpenSellArea = Rect_Sell.RaycastTarget = false;
        FX_Sell.SetActive(true);
        Invoke(() => Show(false, null), SaleSeconds);
    }

    private void SelectShownCard()
    {
        UIBattleVexmoorPresenter.Instance.SetCurSelectChessman(BattleHeroTipElement.Instance.CardShowData?.CardData);
        FollowPointer();
    }

    private void OnRelease(InputListener.State state)
    {
        if (FollowPointer())
        {
            UIBattleVexmoorPresenter.Instance.OnActionMoveCard();
        }
    }
}
