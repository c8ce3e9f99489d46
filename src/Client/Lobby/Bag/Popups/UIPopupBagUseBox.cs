/*
 * Opens only for a positive count and leaves the request to the callback it was given. OpenChests
 * is the ready-made way in that passes the bag's own handler.
 */
namespace Vexmoor.Client;

/// <summary>Asks how many chests to open.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupBagUseBox", true)]
public sealed class UIPopupBagUseBox : AmountPopup<UIPopupBagUseBox>
{
    // The server opens no more with one request.
    private const int MostAtOnce = 1000;

    private Action<uint, int>? _onSureClick;

    /// <param name="OnOkClick">Gets the item's id and the amount.</param>
    public static void OpenUI(GoodsData? goodsData, string title, Action<uint, int>? OnOkClick)
    {
        if (goodsData is not { Count: > 0 })
        {
            return;
        }

        ShowWith(window =>
        {
            window._onSureClick = OnOkClick;
            // With 1500 chests the picker stops at 1000, while CountLineOf still shows 1500 as the
            // total because it reads the goods' own count.
            window.Ask(title, goodsData, goodsData.Des, Math.Min(goodsData.Count, MostAtOnce), start: 1);
        });
    }

    public static void OpenChests(GoodsData? chests) =>
        OpenUI(chests, Localization.GetText("HallStore_19"), BagDataMgr.Instance.OnOpenRandBox);

    /// <summary>
    /// Opening needs no confirmation, so the popup closes and Act runs at once.
    /// </summary>
    public void OnOk() => Finish();

    protected override string CountLineOf(int amount, int most) => Localization.GetText("Bag_43", amount, Goods.Count);

    protected override void Act(int amount) => _onSureClick?.Invoke(Goods.ID, amount);
}
