/*
 * Handles the server's notice that a purchase has been delivered. NtfDeliver books the awards
 * first, then ends the matching payment, tells the player, tracks dollar purchases and finally
 * raises Delivered, so listeners find the awards already booked.
 */
namespace Vexmoor.Client;

public sealed partial class PayManager
{
    /// <summary>The analytics service's tokens for the usual prices, by US cents.</summary>
    private static readonly Dictionary<uint, string> PriceTokens = new()
    {
        [99] = "wkpr8t",
        [499] = "h3jnx6",
        [999] = "bvgyoc",
        [1999] = "tz5qwm",
        [4999] = "rfn2uk",
        [9999] = "jsvxle",
    };

    /// <summary>A purchase has arrived and is in the bag.</summary>
    public event Action<CSNtfPay>? Delivered;

    [CsTcpMsgCallback(CSMsgID.NTF_PAY)]
    private void NtfDeliver(CSTcpMsg msg)
    {
        if (msg.Ntf.Pay is not { } delivery)
        {
            return;
        }

        List<AppendAward> booked =
            AwardConsumeHandler.AddAward([.. delivery.DiamondAwards, .. delivery.GivenAwards, .. delivery.PassportAwards]);
        // Only a payment for the same product that has reached the host is ended. The comparison
        // relies on the order of PayPhase: Paying and later phases pass, GenerateOrder does not. A
        // delivery from an earlier purchase thus leaves a payment for another product running.
        if (PayInfo?.ProductId == delivery.GoodsId && PayInfo.Phase >= PayPhase.Paying)
        {
            ClearPayInfo();
        }

        if (delivery.PassportAwards.Any(award => CfgDataMgr.Instance.GetItemBaseData(award.Id)?.Type == ITEMTYPE.ADVANCED_PASSPORT))
        {
            BattlePassportMgr.Instance.NotifiBuyChargeSucceed();
        }

        UIPopupTips.ShowLocalized("Pay_PaySuccess", positiveFeedbackAudio: true);
        if (ShopMgr.Instance.GetChargeDataById(delivery.GoodsId) is { Unit: CURRENCYTYPE.CURRENCY_DOLLAR } row)
        {
            // A price of 499 uses its token from the table; a price that is not listed gets an
            // event name built from its price text.
            Bridge.TrackEvent(PriceTokens.GetValueOrDefault(row.Price) ?? $"PAY_USD_{ShopMgr.PriceText(row.Price)}");
        }

        if (booked.Count > 0)
        {
            UIPopupAward.Show(booked);
        }

        Guarded.Call(Delivered, delivery);
    }
}
