/*
 * Fills one row of the preview: a heading from the item type, then a cell for each of its goods.
 */
namespace Vexmoor.Client;

/// <summary>A wheel's prizes of one kind, the finest first.</summary>
public sealed class UIItemPreviewRoot : UILink
{
    public Image piTitle = null!;
    public Text txtNameTitle = null!;
    public UIGoodsItem Prize = null!;

    private ViewList<UIGoodsItem> Cells => field ??= new(Prize);

    public void InitUI(ITEMTYPE type, List<GoodsData> listGoodData)
    {
        txtNameTitle.Key = "ItemType_" + type;
        // A type without a badge leaves the present sprite in place.
        piTitle.Sprite = GoodsLook.Badge(type) ?? piTitle.Sprite;
        // Sorts the caller's own list in place.
        listGoodData.Sort(GoodsData.ItemIComparerByQuality);
        Cells.Show(listGoodData, (cell, goods) =>
        {
            cell.InitUI(goods, bDefCB: true);
            cell.SetShowName(true);
            cell.SetShowCount(goods.Count > 1);
        });
    }
}
