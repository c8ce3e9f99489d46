/*
 * Lays out one card of the purchase panel. Init hands the last candy offer and the last donut
 * offer to two UIBuyBtn, and the subclass fills in the texts through Describe. The money button
 * follows Clock instead, whose Changed event reruns RefreshBtnState.
 */
namespace Vexmoor.Client;

/// <summary>One kind of Golden Pass, with its buttons for candy, for donuts and, while that sale runs, for money.</summary>
public abstract class BPOfferCard : Component
{
    public Text ItemDesText = null!;
    public Text TipsTxt = null!;
    public UIBuyBtn MoneyBtn = null!;
    public UIBuyBtn DiamondBtn = null!;
    public ButtonView ChargeBtn = null!;
    public BPSaleClock Clock = null!;

    /// <summary>Hidden without offers. Of two in one currency the later holds.</summary>
    public void Init(List<PassportData> offers)
    {
        SceneObject.SetActive(offers is not []);
        if (offers is [])
        {
            return;
        }

        Describe(offers[0]);
        // Only the first consume of an offer decides its currency. FindLast gives null where none
        // matches, and the button then hides itself.
        MoneyBtn.Init(offers.FindLast(offer => offer.Consumes is [{ Id: BattlePassportMgr.CandyId }, ..]));
        DiamondBtn.Init(offers.FindLast(offer => offer.Consumes is [{ Id: BattlePassportMgr.DonutsId }, ..]));
        Clock.Refresh();
        // Clock raises Changed only when the sale differs, so an unchanged sale needs this call.
        RefreshBtnState();
    }

    public void OnClickCharge()
    {
        if (Clock.Sale is { } sale)
        {
            ShopPayment.StartPay(sale.ChargeData);
        }
    }

    protected abstract void Describe(PassportData offer);

    protected override void OnCreate() => Clock.Changed += RefreshBtnState;

    private void RefreshBtnState()
    {
        // Reads the active flag that MoneyBtn.Init sets, so Init must have run before.
        bool mayFillUp = MoneyBtn.SceneObject.ActiveSelf && PayManager.PayOpened;
        TipsTxt.SceneObject.SetActive(mayFillUp || Clock.Sale is { IsNever: false });
        TipsTxt.Key = mayFillUp ? "BattlePassport_Tips_16" : "BattlePassport_Tips_22";
        ChargeBtn.SceneObject.SetActive(Clock.Sale != null);
        if (Clock.Sale is { } sale)
        {
            ChargeBtn.Label.Value = ShopMgr.Instance.GetChannelInfoByChargeData(sale.ChargeData);
        }
    }
}
