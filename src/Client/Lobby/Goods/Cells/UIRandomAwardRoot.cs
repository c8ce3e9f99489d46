namespace Vexmoor.Client;

/// <summary>A row of four things that a chest may hold. Its parameter is a list of goods.</summary>
public sealed class UIRandomAwardRoot : Component, IScrollViewFillItem
{
    public const int allRoot = 4;

    public UIGoodsItem[] listUIGoodItem = [];

    private Action<UIGoodsItem>? _onItemClick;

    /// <summary>The screen binds this in its template: onChosen="ShowGoodsData".</summary>
    public Signal<GoodsData> OnChosen { get; } = new();

    public void SetFillParam(object? p, int idx)
    {
        if (p is not IReadOnlyList<GoodsData> goods)
        {
            return;
        }

        for (int i = 0; i < listUIGoodItem.Length; i++)
        {
            listUIGoodItem[i].SceneObject.SetActive(i < goods.Count);
            if (i < goods.Count)
            {
                listUIGoodItem[i].InitUI(goods[i], _onItemClick ??= OnItemClick);
            }
        }
    }

    public void OnItemClick(UIGoodsItem cell) => OnChosen.Raise(cell.Data!);
}
