namespace Vexmoor.Client;

/// <summary>The player's bag: a page of spare copies to sell, and one of cards and chests to use.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIHallBag", true)]
public sealed class UIHallBag : UIMenu<UIHallBag>
{
    public PageHost Pages = null!;
    public Wallet Wallet = null!;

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
        RedPoints.Register(AttachTab.BagSell, static () => HasNews(BagDataMgr.CanSellItemTypes));
        RedPoints.Register(AttachTab.BagProps, static () => HasNews(BagDataMgr.PropsItemTypes));
    }

    protected override void OnUninitialize()
    {
        Bag.RemoveAllNewGetGoods();
        UIPopupAwardFly.DestroyInstance();
    }

    private static bool HasNews(IReadOnlyList<ITEMTYPE> types)
    {
        for (int i = 0; i < types.Count; i++)
        {
            if (Bag.GetNewGetGoodsCnt(types[i]) > 0)
            {
                return true;
            }
        }

        return false;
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
