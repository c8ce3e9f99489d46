/*
 * Runs the purchase panel of the pass. Open filters the configured offers with IsOffered, then
 * gives the plain ones to BuyBPItem and at most one bundle to BuyBPPackItem. BuyPassportSucceedNtf
 * later swaps the offers for the success popup, and OnClose starts the unlock animation on the
 * pass screen before it closes the panel.
 */
namespace Vexmoor.Client;

/// <summary>Sells the Golden Pass, alone or with levels.</summary>
[ResourceConfig("UI/Prefabs/Hall/BattlePassport/UIBuyBpPanel", true)]
public sealed class UIBuyBpPanel : UIMenu<UIBuyBpPanel>
{
    public UIBuyBPItem BuyBPItem = null!;
    public UIBuyBPPackItem BuyBPPackItem = null!;
    public SceneObject Offers = null!;
    public SceneObject SucceedPopupObj = null!;
    public SceneObject TipsObj = null!;

    public static void OpenUI() => ShowWith(window => window.Open());

    public void ShowBuySucceedPopup()
    {
        Offers.SetActive(false);
        SucceedPopupObj.SetActive(true);
    }

    public void OnClose()
    {
        // Has an effect only if the award tab is the one entered on the pass screen.
        UIHallBattlePassport.PlayUnlockAnim();
        Close();
    }

    protected override void OnInitialize()
    {
        BattlePassportMgr.Instance.BuyPassportSucceedNtf += ShowBuySucceedPopup;
        BagDataMgr.Instance.LoginDlg += Close;
    }

    protected override void OnUninitialize()
    {
        BattlePassportMgr.Instance.BuyPassportSucceedNtf -= ShowBuySucceedPopup;
        BagDataMgr.Instance.LoginDlg -= Close;
    }

    // While payment is open, only mainland accounts may pay in candy.
    private static bool IsOffered(PassportData offer) => PayManager.PayOpened
        ? offer.PurchaseType == PURCHASETYPE.PURCHASE_INTERNATIONAL
            && (offer.Consumes is [{ Id: BattlePassportMgr.DonutsId }, ..] || Util.IsChina(SelfPlayerInfo.Instance.UserId))
        : offer.PurchaseType == PURCHASETYPE.PURCHASE_INLAND;

    private void Open()
    {
        // IsOffered accepts a single purchase type for a given state of PayOpened, so both cards
        // draw on offers of the same type.
        List<PassportData> offers = CfgDataMgr.Instance.GetBattlePassportList().FindAll(IsOffered);
        TipsObj.SetActive(PayManager.PayOpened);
        // An empty list is fine here, as Init then hides the card.
        BuyBPItem.Init(offers.FindAll(offer => offer.Type == PASSPORTTYPE.PASSPORT_ADVANCE));
        // Near the top, not all of its levels are left to be had.
        BuyBPPackItem.Init([.. offers.Where(offer => offer.Type == PASSPORTTYPE.PASSPORT_ADVANCE_SUPER
            && offer.ShowUpLevel <= BattlePassportMgr.Instance.CanBuyMaxLv).Take(1)]);
    }
}
