/*
 * Fills the card for the pass without levels with the season number, the award count from
 * GetChargeAWardMaxCnt and a cell for each of the offer's ShowAwards.
 */
namespace Vexmoor.Client;

/// <summary>The offer of the Golden Pass alone.</summary>
public sealed class UIBuyBPItem : BPOfferCard
{
    public Text Title_2_Text = null!;
    public UIGoodsItem AwardItem = null!;

    private ViewList<UIGoodsItem> Awards => field ??= new(AwardItem);

    protected override void Describe(PassportData offer)
    {
        BattlePassportMgr pass = BattlePassportMgr.Instance;
        Title_2_Text.SetKey("BattlePassport_BuyAdvanceDes", pass.Period);
        ItemDesText.SetKey("BattlePassport_BuyAdvanceDes_2", pass.GetChargeAWardMaxCnt());
        // OfType drops ids for which no goods are found, so they take up no cell.
        Awards.Show(offer.ShowAwards.Select(id => GoodsData.GetGoodsData(id)).OfType<GoodsData>(), static (cell, goods) =>
        {
            cell.InitUI(goods, bDefCB: true);
            cell.SetShowCount(false);
        });
    }
}
