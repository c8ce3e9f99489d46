namespace Vexmoor.Client;

/// <summary>The player's bag: a page of spare copies to sell, and one of cards and chests to use.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIHallBag", true)]
public sealed class UIHallBag : UIMenu<UIHallBag>
{
    public PageHost Pages = null!;
    public Wallet Wallet = null!;

    public static int NewChessPlayerCnt => Bag.GetNewGetGoodsCnt(ITEMTYPE.CHESS_PLAYER_SKIN);

    public static int NewSceneCnt => Bag.GetNewGetGoodsCnt(ITEMTYPE.SCENE);

    /// <summary>The new goods of the first sellable kind that has any.</summary>
    public static int NewGeneralCnt => FirstNewCount(BagDataMgr.CanSellItemTypes);

    /// <summary>The new goods of the first kind of card or chest that has any.</summary>
    public static int NewPropCnt => FirstNewCount(BagDataMgr.PropsItemTypes);

    public static int NewPropsCnt => Bag.GetAllPropsNewGoodsCnt();

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <param name="arg">The <see cref="AttachTab"/> to begin with; the sell page for none.</param>
    public static void OpenUI(object? arg) => HallBagState.Enter(arg);

    public static void ShowUI(object? arg)
    {
        bool isNew = !HasInstance;
        ShowPopup();
        if (isNew)
        {
            Instance.Pages.Show(arg as uint? ?? AttachTab.BagSell);
            ReportExpiredGoods();
        }
    }

    public Transform GetCandyTransform() => Wallet.Candy.Coin.Transform;

    public void OnClose()
    {
        HallState.GoBack();
        Close();
    }

    protected override void OnInitialize()
    {
        RedPoints.Register(AttachTab.BagSell, static () => NewGeneralCnt > 0);
        RedPoints.Register(AttachTab.BagProps, static () => NewPropCnt > 0);
    }

    protected override void OnUninitialize()
    {
        Bag.RemoveAllNewGetGoods();
        UIPopupAwardFly.DestroyInstance();
    }

    // Red points ask in every frame, so it must not allocate.
    private static int FirstNewCount(IReadOnlyList<ITEMTYPE> types)
    {
        for (int i = 0; i < types.Count; i++)
        {
            if (Bag.GetNewGetGoodsCnt(types[i]) is > 0 and var count)
            {
                return count;
            }
        }

        return 0;
    }

    private static void ReportExpiredGoods()
    {
        if (Bag.GetExpTimeoutNeedShowDatas() is { Count: > 0 } expired)
        {
            UIPopupRules.Show(Localization.GetText("UseGoods_6"),
                [.. expired.Select(goods => Localization.GetText("UseGoods_5", goods.TypeText(), goods.Name))]);
        }
    }
}
