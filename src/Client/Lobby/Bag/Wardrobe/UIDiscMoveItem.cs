namespace Vexmoor.Client;

/// <summary>A cell of the disc. A click marks its item as seen, puts it on or takes it off, and has the disc turn to it.</summary>
public sealed class UIDiscMoveItem : Component
{
    private const float TurnMs = 300;

    public UIGoodsItem GoodsItem = null!;
    public SceneObject goUsing = null!;

    private Action<UIDiscMoveItem>? _callback;

    public GoodsData? Data { get; private set; }

    /// <summary>Its place along the disc. On a disc that wraps around this runs on beyond the list, both ways.</summary>
    [Runtime]
    public int Idx { get; set; }

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public void Init(Action<UIDiscMoveItem> callback) => _callback = callback;

    public void SetData(GoodsData item)
    {
        if (item == Data)
        {
            return;
        }

        Data = item;
        SceneObject.Name = item.ID.ToCachedString();
        GoodsItem.InitUI(item, OnClickGoods);
        GoodsItem.SetShowCount(false);
        RefreshState();
    }

    protected override void OnEnable()
    {
        Bag.BagNewGoodsChangeDlg += RefreshState;
        Bag.GoodsUsingDlg += OnGoodsUsing;
        RefreshState();
    }

    protected override void OnDisable()
    {
        Bag.BagNewGoodsChangeDlg -= RefreshState;
        Bag.GoodsUsingDlg -= OnGoodsUsing;
    }

    private void RefreshState()
    {
        GoodsItem.Cell.IsNew = Data != null && Outfit.IsNew(Data);
        goUsing.SetActive(Data is { IsUsing: true });
    }

    private void OnGoodsUsing(GoodsData? item) => RefreshState();

    private void OnClickGoods(UIGoodsItem cell)
    {
        // The disc has begun to turn by the second press of a double click, which would change another item.
        if (!Util.OperateCD.IsOperate(nameof(UIDiscMoveItem), TurnMs))
        {
            return;
        }

        if (cell.Cell.IsNew)
        {
            Outfit.MarkSeen(Data!);
        }

        Outfit.Toggle(Data!);
        _callback?.Invoke(this);
    }
}
