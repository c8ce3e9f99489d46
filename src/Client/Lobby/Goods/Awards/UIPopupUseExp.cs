/*
 * Shows a lent item with a remaining time that is refreshed four times a second. Show passes the
 * item to Fill, which keeps it in _data; the repeating call started in OnInitialize and the skip
 * button both read it from there.
 */
namespace Vexmoor.Client;

/// <summary>Says which item a trial card has lent, and for how long.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupUseExp", true)]
public sealed class UIPopupUseExp : UIMenu<UIPopupUseExp>
{
    private const float RefreshSeconds = 0.25f;

    public UIGoodsItem Goods = null!;
    public Text TxtContent = null!;
    public Text TxtRemain = null!;

    private GoodsData? _data;

    public static void Show(GoodsData? item) => ShowWith(window => window.Fill(item));

    public void OnClickClose() => Close();

    public void OnClickSkip()
    {
        FunctionSkip.OpenUI(_data);
        Close();
    }

    /// <summary>
    /// A tick may come before Fill has run, as ShowRemainingTime does nothing while _data is null.
    /// </summary>
    protected override void OnInitialize() => InvokeRepeating(ShowRemainingTime, RefreshSeconds, RefreshSeconds);

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private void Fill(GoodsData? item)
    {
        _data = item;
        if (item == null)
        {
            return;
        }

        Goods.InitUI(item);
        Goods.SetShowCount(false);
        TxtContent.SetKey("UseGoods_1", item.TypeText(), item.Name);
        ShowRemainingTime();
    }

    private void ShowRemainingTime()
    {
        if (_data?.RemainTime is not { } seconds)
        {
            return;
        }

        // Also keeps zero and negative values away from the cast to uint below.
        if (seconds < 1)
        {
            TxtRemain.Key = "GoodsSet_VT_1";
        }
        else
        {
            TxtRemain.SetKey("UseGoods_4", Util.TimeToString((uint)seconds));
        }
    }
}
