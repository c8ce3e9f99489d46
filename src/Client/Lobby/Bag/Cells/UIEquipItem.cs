namespace Vexmoor.Client;

/// <summary>A goods cell with a button that puts the item on or takes it off: "Lobby/Bag/EquipItem".</summary>
public sealed class UIEquipItem : Component
{
    public UIGoodsItem goodsItem = null!;
    public ButtonView btnEquip = null!;

    private GoodsData? _data;
    private Action<GoodsData>? _clickCallback;

    /// <param name="clickCallback">Hears of a click on the cell, and that the item was put on.</param>
    public void InitUI(GoodsData item, Action<GoodsData>? clickCallback)
    {
        _data = item;
        _clickCallback = clickCallback;
        goodsItem.InitUI(item, _ => clickCallback?.Invoke(item));
        goodsItem.SetShowCount(false);
        OnGoodsUsing(item);
    }

    public void OnClickEquip()
    {
        if (_data is not { } item)
        {
            return;
        }

        Outfit.Toggle(item, answer =>
        {
            if (answer?.Rsp.ErrCode == RESULT.SUCCESS)
            {
                _clickCallback?.Invoke(item);
            }
        });
    }

    protected override void OnEnable() => BagDataMgr.Instance.GoodsUsingDlg += OnGoodsUsing;

    protected override void OnDisable() => BagDataMgr.Instance.GoodsUsingDlg -= OnGoodsUsing;

    private void OnGoodsUsing(GoodsData? changed) => btnEquip.Label.Key = _data switch
    {
        { IsValid: false } => "ChessPlayer_5",
        { IsUsing: true } => "ChessPlayer_4",
        _ => "ChessPlayer_3",
    };
}
