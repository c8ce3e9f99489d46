namespace Vexmoor.Client;

/// <summary>A row of up to four owned items: "Lobby/Bag/OwnedRow". Its parameter is a list of goods.</summary>
public sealed class UIBagRowItem : Component, IScrollViewFillItem
{
    public UIBagItem[] Items = [];

    public void Clear() => SetFillParam(null, 0);

    public void RefreshState() => Array.ForEach(Items, static item => item.RefreshState());

    public void SetFillParam(object? p, int idx)
    {
        IReadOnlyList<GoodsData> goods = p as IReadOnlyList<GoodsData> ?? [];
        for (int i = 0; i < Items.Length; i++)
        {
            Items[i].SceneObject.SetActive(i < goods.Count);
            if (i < goods.Count)
            {
                Items[i].InitUI(goods[i]);
            }
        }
    }
}
