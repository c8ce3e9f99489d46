/*
 * Fills a scroll list with the gift packs that the bag data reports for one shop type, and keeps
 * the restock time beside it current. Enabling the page subscribes to bag changes and fills it,
 * each change fills it again, and disabling drops both the subscription and the pending timer.
 */
namespace Vexmoor.Client;

/// <summary>The shop's page of gift packs, with the time until it restocks.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallSpecialGiftShop")]
public sealed class UIHallSpecialGiftShop : UIAttach
{
    private const SHOPTYPE Shop = SHOPTYPE.SHOPTYPE_SPECIAL_GIFT;

    public ScrollViewFiller Packs = null!;
    public Text textTitleTime = null!;
    public SceneObject SoldOut = null!;

    public override uint param => AttachTab.SpecialGiftShop;

    public override void InitUI(object? arg) => OnUpdateGoodInfo();

    protected override void OnEnable()
    {
        BagDataMgr.Instance.DataChangeDlg += OnUpdateGoodInfo;
        OnUpdateGoodInfo();
    }

    protected override void OnDisable()
    {
        BagDataMgr.Instance.DataChangeDlg -= OnUpdateGoodInfo;
        CancelInvoke(UpdateTime);
    }

    private void OnUpdateGoodInfo()
    {
        SoldOut.SetActive(!BagDataMgr.Instance.GalcGoodsInfoByType(Shop, out List<GoodsDetail> packs));
        Packs.ItemsParams = packs;
        Packs.RefreshItems();
        UpdateTime();
    }

    /// <summary>
    /// Schedules itself again after a second. A bag change also enters here, so cancelling first
    /// keeps a single call pending.
    /// </summary>
    private void UpdateTime()
    {
        textTitleTime.Value = BagDataMgr.Instance.GetNextUpdateTimeByType(Shop);
        CancelInvoke(UpdateTime);
        Invoke(UpdateTime, 1);
    }
}
