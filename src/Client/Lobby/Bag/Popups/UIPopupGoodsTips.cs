namespace Vexmoor.Client;

/// <summary>Lists the awards behind something that the player touched, above it if there is room.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupGoodsTips", true)]
public sealed class UIPopupGoodsTips : PassingTip<UIPopupGoodsTips>
{
    public UIGoodsItem goodsItem = null!;
    public RectTransform TraRoot = null!;
    public float OffsetDis = 10;

    private ViewList<UIGoodsItem> Cells => field ??= new(goodsItem);

    /// <summary>Without an anchor or awards it closes.</summary>
    public static void ShowAwards(SceneObject? anchor, IEnumerable<Award>? awards)
    {
        List<GoodsData> goods = GoodsData.Of(awards ?? []);
        if (anchor is not { IsAlive: true } || goods.Count == 0)
        {
            Hide();
            return;
        }

        ShowTip(window => window.InitItem(anchor.RectTransform, goods));
    }

    private void InitItem(RectTransform anchor, List<GoodsData> awards)
    {
        Cells.Show(awards, (cell, goods) =>
        {
            cell.InitUI(goods);
            cell.SetShowName(true);
            cell.SetShowType(true, goods.TypeText());
        });
        Layout.RebuildNow(Transform);
        if (Place(anchor, eTipsPos.Above, OffsetDis).Y < 0)
        {
            Place(anchor, eTipsPos.Below, -OffsetDis - TraRoot.Rect.Height);
        }
    }

    /// <returns>How far the tip had to move to stay on the screen.</returns>
    private Vector2 Place(RectTransform anchor, eTipsPos side, float rise)
    {
        TraRoot.Position = (TipPlacement.Choose(anchor, side).Point + new Vector2(0, rise)).WithZ(TraRoot.Position.Z);
        return TipPlacement.KeepOnScreen(TraRoot);
    }
}
