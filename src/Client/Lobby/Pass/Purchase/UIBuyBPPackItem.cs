/*
 * Fills the card for the pass with levels, and shows the discount badge only if the manager
 * reports the offer as discounted.
 */
namespace Vexmoor.Client;

/// <summary>The offer of the Golden Pass together with levels.</summary>
public sealed class UIBuyBPPackItem : BPOfferCard
{
    public Text LevelsText = null!;
    public SceneObject Discount = null!;
    public Text DisText = null!;

    protected override void Describe(PassportData offer)
    {
        ItemDesText.SetKey("BattlePassport_BuyFeaturedDes", offer.ShowUpLevel);
        LevelsText.SetKey("Pass_MoreLevels", offer.ShowUpLevel);
        Discount.SetActive(BattlePassportMgr.Instance.CheckBPDataIsDis(offer));
        if (Discount.ActiveSelf)
        {
            // Sets the full price in Consumes[0] against the one that PriceOf gives.
            DisText.Value = $"-{Core.Discount.PercentOff(offer.Consumes[0].Count, BattlePassportMgr.PriceOf(offer))}%";
        }
    }
}
