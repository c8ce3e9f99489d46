/*
 * Lists usable goods and offers the buttons that suit the chosen one. Touches and bag changes both
 * end in UpdateContent, which lets the bag settle the selection and then refills grid, details and
 * buttons from that one answer.
 */
namespace Vexmoor.Client;

/// <summary>The bag's cards and chests. One of them is always chosen.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIHallBagProps", true)]
public sealed class UIHallBagProps : UIAttach
{
    public BagGrid Grid = null!;
    public BagDetails Details = null!;
    public SceneObject BtnPreview = null!;
    public SceneObject BtnUse = null!;
    public SceneObject BtnOpen = null!;
    public ButtonView BtnSell = null!;

    private List<BagPropsData>? _props;
    private BagPropsData? _chosen;

    public override uint param => AttachTab.BagProps;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public override void InitUI(object? arg)
    {
        // Stays subscribed until OnDestroy, so bag changes also refill the page while it is not in
        // front.
        Bag.DataChangeDlg += UpdateUI;
        UpdateUI();
    }

    public void UpdateUI() => UpdateContent(_chosen);

    /// <summary>
    /// The grid was filled from this list in the same order, so a cell's index is also the list's.
    /// </summary>
    public void OnChosen(int index) => UpdateContent(_props![index]);

    /// <summary>The mark stays until the page is filled again.</summary>
    public void OnNewShown(GoodsData prop) => Bag.RemoveNewGetGoods(prop.ID);

    public void OnPreview() => UIHallRandomBox.OpenUI(_chosen);

    public void OnOpen() => UIPopupBagUseBox.OpenChests(_chosen?.goodsData);

    public void OnSell() => UIPopupBagSellSelect.Show(_chosen!);

    public void OnUse()
    {
        // A trial card is refused when its target is already in the bag with an ExpireTime of 0.
        // If the target is missing or has another ExpireTime, the popup opens.
        if (CfgDataMgr.Instance.GetPropInfoCfgInfo(_chosen!.goodsData.ID) is { Type: ITEMTYPE.EXPERIENCE_CARD } trial
            && Bag.GetGoodsData(trial.ExperienceTargetId) is { ExpireTime: 0 })
        {
            UIPopupTips.ShowLocalized("UseGoods_0");
            return;
        }

        UIPopupBagPropsSelect.Show(_chosen);
    }

    protected override void OnDestroy() => Bag.DataChangeDlg -= UpdateUI;

    private void UpdateContent(BagPropsData? selected)
    {
        // The old choice is only a wish; the bag returns the entry that counts, along with a new
        // list.
        _chosen = Bag.GetCurrentGoodsData(selected, out _props);
        Grid.Show(_props?.Select(prop => new BagPlace(prop.goodsData, prop.isChoose, prop.isNew)) ?? []);
        Details.Show(_chosen?.goodsData);
        if (_chosen?.goodsData is not { } goods)
        {
            return;
        }

        // A random chest gets preview and open but not use; a passport task card gets none of the
        // three.
        BtnPreview.SetActive(goods.Type == ITEMTYPE.RAND_CHEST);
        BtnOpen.SetActive(goods.Type == ITEMTYPE.RAND_CHEST);
        BtnUse.SetActive(goods.Type is not (ITEMTYPE.RAND_CHEST or ITEMTYPE.PASSPORT_TASK_CARD));
        BtnSell.SceneObject.SetActive(goods.CanSell);
        BagDetails.ShowYield(BtnSell, goods);
    }
}
