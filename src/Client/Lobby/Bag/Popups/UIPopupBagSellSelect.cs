/*
 * Lets the player pick an amount, shows the summed gain and sends the sale for exactly that entry.
 * Both public Show overloads end in the private one and differ in default title and limit. OnOk
 * then chooses between selling at once and asking first.
 */
namespace Vexmoor.Client;

/// <summary>Asks how many to sell and shows what that brings. A weighty sale is confirmed first.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupBagSellSelect", true)]
public sealed class UIPopupBagSellSelect : AmountPopup<UIPopupBagSellSelect>
{
    public static void Show(BagSellData data, string? title = null) =>
        Show(data.Data, title ?? Localization.GetText("Bag_10"), data.MostToSell);

    public static void Show(BagPropsData data, string? title = null) =>
        Show(data.goodsData, title ?? Localization.GetText("Bag_45"), data.goodsData.Count);

    public void OnOk()
    {
        // Goods that do not stack are confirmed whatever their quality; stacks only from purple
        // upwards.
        if (!Goods.IsMultiply)
        {
            SellSpareCopy();
        }
        else if (Goods.Quality >= ITEMQUALITY.PURPLE)
        {
            FinishIfConfirmed("Bag_11", Localization.GetText("Bag_22"));
        }
        else
        {
            Finish();
        }
    }

    protected override string GainOf(int amount)
    {
        // Awards with the same id are merged: counts of 10 and 5 at amount 3 give one entry of 45.
        // Without awards the line shows zero money instead of staying blank.
        IEnumerable<(uint Id, long Count)> gains = Goods.BaseData!.ConvertAwards
            .GroupBy(award => award.Id, (id, same) => (id, same.Sum(award => (long)award.Count * amount)))
            .DefaultIfEmpty((CfgDataMgr.Instance.GetItemIdByType(ITEMTYPE.MONEY), 0));
        return Localization.GetText("Bag_8", string.Join(Localization.GetText("Book_ListComma"),
            gains.Select(gain => Localization.GetText("Common_CountOf", $"<color=#C7B280>{gain.Count}</color>", GoodsData.GetGoodsName(gain.Id)))));
    }

    /// <summary>
    /// The instance id goes along because copies that do not stack can share one item id.
    /// </summary>
    protected override void Act(int amount) =>
        BagDataMgr.Instance.ReqSellGoods([new CSDTItem { Id = Goods.ID, InstanceId = Goods.InstanceId, Count = (uint)amount }]);

    /// <summary>
    /// The picker starts at the limit, so confirming without a change sells everything on offer.
    /// </summary>
    private static void Show(GoodsData goods, string title, int most) =>
        ShowWith(window => window.Ask(title, goods, goods.TypeText(), most, start: most));

    private void SellSpareCopy()
    {
        if (Goods.IsUsing)
        {
            UIPopupTips.ShowLocalized("Bag_20");
            return;
        }

        FinishIfConfirmed("Bag_11", BagDataMgr.Instance.GetChessPlayer(Goods.ParentId) is { } owner
            ? Localization.GetText("Bag_21", owner.Name)
            : Localization.GetText("Bag_23"));
    }
}
