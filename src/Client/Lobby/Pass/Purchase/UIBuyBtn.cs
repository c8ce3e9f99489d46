/*
 * Shows the price of one offer and runs its purchase. OnClickBtn branches on the currency of the
 * first consume: BuyForCandy splits the price into candy and donuts, while BuyForDonuts takes
 * donuts alone. Both check the balance and then call Ask, which opens a confirmation popup and
 * leaves ReqBuyBP to its callback.
 */
namespace Vexmoor.Client;

/// <summary>The button of one offer of the Golden Pass. The price that it shows is the one that is checked, asked for and paid.</summary>
public sealed class UIBuyBtn : Component
{
    public ButtonView Btn = null!;

    /// <summary>The full price, struck through.</summary>
    public Text DisPreceText = null!;

    private PassportData? _offer;

    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    /// <summary>Hidden without an offer.</summary>
    public void Init(PassportData? offer)
    {
        _offer = offer;
        SceneObject.SetActive(offer != null);
        if (offer != null)
        {
            uint price = BattlePassportMgr.PriceOf(offer);
            Btn.ShowPrice(price);
            // The struck-through price appears only if it differs from the one to pay: 100 against
            // 80 shows it, 100 against 100 does not.
            DisPreceText.SceneObject.SetActive(price != offer.Consumes[0].Count);
            DisPreceText.Value = $"<s>{NumberText.Exact(offer.Consumes[0].Count)}</s>";
        }
    }

    public void OnClickBtn()
    {
        // Once the pass is owned, a click ends in a tip and nothing is requested. Further down
        // _offer is used without a null check, which relies on Init hiding the button when there
        // is no offer.
        if (Pass.IsCharge)
        {
            UIPopupTips.ShowLocalized("BattlePassport_Tips_4");
        }
        else if (_offer!.Consumes[0].Id == BattlePassportMgr.CandyId)
        {
            BuyForCandy(_offer);
        }
        else
        {
            BuyForDonuts(_offer);
        }
    }

    // While payment is open, donuts make up for missing candy.
    private static void BuyForCandy(PassportData offer)
    {
        float rate = PayManager.PayOpened ? SelfPlayerInfo.Instance.DiamondCoefficient : 0;
        var split = CandySplit.Of(BattlePassportMgr.PriceOf(offer), BagDataMgr.Instance.CandyShowValue, rate, CandyRule.AllCandy);
        uint candy = (uint)split.Candy;
        uint donuts = (uint)split.Donuts;
        // Both parts of the split must be covered; if either falls short, the click stops before
        // the popup.
        if (!Pass.CheckBuyLvMoneyConsume(candy) || !Pass.CheckBuyLvDiamondConsume(donuts))
        {
            UIPopupTips.ShowLocalized("BattlePassport_10");
            return;
        }

        // The order of the arms matters: 60 candy and 0 donuts asks for candy, 0 and 30 for
        // donuts, 40 and 10 for both, and 0 and 0 lands in the first arm.
        string question = (candy, donuts) switch
        {
            (_, 0) => Localization.GetText("BattlePassport_Tips_17", candy),
            (0, _) => Localization.GetText("BattlePassport_Tips_19", donuts),
            _ => Localization.GetText("BattlePassport_Tips_18", candy, donuts),
        };
        Ask(offer, candy, donuts, Localization.GetText("BattlePassport_Tips_5"), question, UIPopupCandyTips.CandyAndDonuts);
    }

    private static void BuyForDonuts(PassportData offer)
    {
        uint price = BattlePassportMgr.PriceOf(offer);
        if (Pass.CheckBuyLvDiamondConsume(price))
        {
            bool isBundle = offer.Type == PASSPORTTYPE.PASSPORT_ADVANCE_SUPER;
            string title = Localization.GetText(isBundle ? "BattlePassport_Tips_37" : "BattlePassport_Tips_5");
            string question = Localization.GetText(isBundle ? "BattlePassport_Tips_38" : "BattlePassport_Tips_19", price);
            Ask(offer, 0, price, title, question, UIPopupCandyTips.DonutsOnly);
        }
        else if (PayManager.PayOpened)
        {
            // Too few donuts lead to the top-up only while payment is open; otherwise a tip has to
            // do.
            ShopPayment.OfferTopUp();
        }
        else
        {
            UIPopupTips.ShowLocalized("HallCandy_DiamondBuyComment");
        }
    }

    private static void Ask(PassportData offer, uint candy, uint donuts, string title, string question, uint currencies)
    {
        // Gathers the golden awards without regard to the player's current level.
        IEnumerable<Award> prizes = Pass.AllBPLvAwardDatas.SelectMany(level => level.BaseData.ChargeAwards);
        UIPopupCandyTips.OpenUI(
            candy, donuts, () => Pass.ReqBuyBP(offer.Id), title, ShopPayment.QuestionFor(prizes, question), currencies);
    }
}
