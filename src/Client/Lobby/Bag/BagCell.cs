/*
 * Draws a place of the bag, free or filled, and reports back to its grid: new goods when they are
 * first drawn, and a press by the cell's index.
 */
namespace Vexmoor.Client;

/// <summary>Shows one <see cref="BagPlace"/> of a <see cref="BagGrid"/>.</summary>
public sealed class BagCell : Component, IScrollViewFillItem
{
    public UIGoodsItem goodsItem = null!;
    public SceneObject FreePlace = null!;

    private BagPlace? _place;
    private int _index;
    private Action<UIGoodsItem>? _onClick;

    private BagGrid Grid => field ??= GetComponentInParent<BagGrid>()!;

    public void SetFillParam(object? p, int idx)
    {
        // Stored before the early return, since the same place can come back at another index and
        // a press must report the current one.
        _index = idx;
        if (p is not BagPlace place || ReferenceEquals(place, _place))
        {
            return;
        }

        _place = place;
        FreePlace.SetActive(place.Goods == null);
        goodsItem.SceneObject.SetActive(place.Goods != null);
        // Integer division gives the row: with 4 columns, index 6 is in row 1. Cells past the
        // shown count get int.MaxValue instead.
        GetComponent<RowEntrance>()!.Play(idx < Grid.List.CurShowItemCount ? idx / Grid.List.Columns : int.MaxValue);
        if (place.Goods == null)
        {
            return;
        }

        goodsItem.InitUI(place.Goods, _onClick ??= OnClick);
        goodsItem.Cell.IsSelected = place.IsChosen;
        goodsItem.Cell.IsNew = place.IsNew;
        if (place.IsNew)
        {
            Grid.OnNewShown.Raise(place.Goods);
        }
    }

    protected override void OnCreate() => _onClick ??= OnClick;

    private void OnClick(UIGoodsItem cell) => Grid.OnChosen.Raise(_index);
}
