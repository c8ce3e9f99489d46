namespace Vexmoor.Client;

/// <summary>An owned item with its marks for "in use" and "new". A click makes it the bag's selection.</summary>
public sealed class UIBagItem : Component
{
    public UIGoodsItem GoodsItem = null!;
    public SceneObject goUsing = null!;

    public void InitUI(GoodsData item)
    {
        GoodsItem.InitUI(item, static cell => BagDataMgr.Instance.NotifySelectGoods(cell.Data));
        RefreshState();
    }

    public void RefreshState()
    {
        if (GoodsItem.Data is { } item)
        {
            goUsing.SetActive(item.IsUsing);
            GoodsItem.Cell.IsNew = Outfit.IsNew(item);
            GoodsItem.UpdateContent();
        }
    }

    protected override void OnEnable() => BagDataMgr.Instance.GoodsSelectedDlg += OnGoodsSelected;

    protected override void OnDisable() => BagDataMgr.Instance.GoodsSelectedDlg -= OnGoodsSelected;

    private void OnGoodsSelected(GoodsData? selected) => RefreshState();
}
