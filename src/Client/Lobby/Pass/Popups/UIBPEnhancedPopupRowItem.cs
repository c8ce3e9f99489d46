namespace Vexmoor.Client;

/// <summary>A named cell in the grids of awards that the popups of the pass show.</summary>
public sealed class UIBPEnhancedPopupRowItem : Component, IScrollViewFillItem
{
    public UIGoodsItem Goods = null!;

    public static void Show(ScrollViewFiller grid, IEnumerable<GoodsData?> goods)
    {
        grid.ItemsParams = goods.OfType<GoodsData>().ToList();
        grid.RefreshItems();
    }

    public void SetFillParam(object? p, int idx)
    {
        if (p is GoodsData goods)
        {
            Goods.InitUI(goods, bDefCB: true);
            Goods.SetShowName(true);
            Goods.SetShowCount(goods.Count > 1);
        }
    }
}
