/*
 * Opens one pop-up per method, with goods looked up by ID: two purchase confirmations, the second
 * limited to donuts, a chest and a trial item.
 */
namespace Vexmoor.Workbench;

public sealed class GoodsPopupsScene : WindowScene
{
    protected internal override float SettleSeconds => 2;

    public void PayBoth() => UIPopupCandyTips.OpenUI(100, 5, null, Localization.GetText("HallStoreBuy"),
        Localization.GetText("HallStoreBuyComment_1", 100, 5, GoodsData.GetGoodsName(3503)));

    public void PayDonuts() => UIPopupCandyTips.OpenUI(0, 30, null, Localization.GetText("HallStoreBuy"),
        Localization.GetText("HallStoreBuyComment_2", 30, GoodsData.GetGoodsName(3301)), UIPopupCandyTips.DonutsOnly);

    public void Chest() => UIPopupRandomBox.OpneUI(GoodsData.GetGoodsData(3503)!);

    public void Trial()
    {
        // The made-up login lists item 10003 with 50 hours left, so it must precede the bag
        // lookup.
        MadeUpPlayer.LogIn();
        UIPopupUseExp.Show(BagDataMgr.Instance.GetGoodsData(10003));
    }
}
