namespace Vexmoor.Client;

/// <summary>
/// The player's items of one kind on the disc, and a preview of the one at its front: "Lobby/Bag/Wardrobe/AppearancePage". They count
/// as seen when the page goes on to another kind or is closed.
/// </summary>
public sealed class AppearancePage : Component
{
    public SceneObject goEmpty = null!;
    public SceneObject goContent = null!;
    public UIAwardShow Preview = null!;
    public UIRotatePanel Disc = null!;

    private ITEMTYPE _type;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    /// <param name="tagShowId">The item to begin with, if it is owned and of this kind; else the one that is worn.</param>
    public void Show(ITEMTYPE type, uint tagShowId = 0)
    {
        if (type != _type)
        {
            // The old kind fades out, and the new one in.
            goContent.SetActive(false);
            Bag.SetNewGoodsToGotGoods(_type);
            _type = type;
        }

        // Spare copies are for selling; only the first can be worn.
        List<GoodsData> owned = [.. Bag.GetGoodsDatas(type, bSort: true).Where(goods => goods is { InstanceId: 0, IsValid: true })];
        GoodsData? focus = owned.Find(goods => goods.ID == tagShowId)
            ?? owned.Find(goods => goods == Bag.GetDefaultShowGoodsData(type))
            ?? owned.FirstOrDefault();
        goEmpty.SetActive(focus == null);
        goContent.SetActive(focus != null);
        Disc.Init(owned, focus, Preview.InitUI, GoodsLook.Badge(type));
        if (focus != null)
        {
            Preview.InitUI(focus);
        }
    }

    protected override void OnEnable()
    {
        Bag.ExpGoodsExpiredDlg += Refill;
        Bag.LoginDlg += Refill;
    }

    protected override void OnDisable()
    {
        Bag.ExpGoodsExpiredDlg -= Refill;
        Bag.LoginDlg -= Refill;
        Bag.SetNewGoodsToGotGoods(_type);
    }

    private void Refill() => Show(_type, Preview.curGoodsData?.ID ?? 0);
}
