namespace Vexmoor.Client;

/// <summary>What the shop asks before it spends: donuts in place of missing candy, or a way to more donuts.</summary>
public static class ShopPayment
{
    private const string PayCooldown = "Pay";
    private const float PayCooldownMs = 5000;

    /// <summary>The small picture that stands beside a price.</summary>
    public static Sprite? CoinOf(GoodsData currency) => currency.Type switch
    {
        ITEMTYPE.MONEY => UIAtlasManager.Instance.LoadSprite("dating_tangguo_01"),
        ITEMTYPE.DIAMOND => UIAtlasManager.Instance.LoadSprite("dating_ttq_01"),
        _ => currency.GetSprite(),
    };

    public static bool Owns(GoodsData currency, long price) => BagDataMgr.Instance.GetGoodsCount(currency.ID, currency.InstanceId) >= price;

    /// <summary>The question before a payment, which also names the goods that the player already has.</summary>
    public static string QuestionFor(IEnumerable<Award> goods, string question)
    {
        string[] spares = [.. GoodsData.Of(goods).Where(each => each.WouldBeSpare).Select(each => each.Name)];
        return spares is [] ? question : question + "\n" + Localization.GetText("Shop_Spares", string.Join("\u00A0· ", spares));
    }

    /// <summary>
    /// For a price that the player does not own. <paramref name="buy"/> runs if donuts can make up for it and the player agrees.
    /// </summary>
    public static void CoverShortfall(GoodsData currency, int price, string goodsName, IEnumerable<Award> goods, Action buy)
    {
        if (currency.Type == ITEMTYPE.MONEY && BagDataMgr.Instance.CheckBuyEggConsume(price, out int donuts, out int candy))
        {
            string title = Localization.GetText("HallStoreBuy");
            string question = QuestionFor(goods, (candy, donuts) switch
            {
                (_, 0) => Localization.GetText("HallStoreBuyComment_0", candy, goodsName),
                (0, _) => Localization.GetText("HallStoreBuyComment_2", donuts, goodsName),
                _ => Localization.GetText("HallStoreBuyComment_1", candy, donuts, goodsName),
            });
            if (PayManager.PayOpened)
            {
                UIPopupCandyTips.OpenUI((uint)candy, (uint)donuts, buy, title, question);
            }
            else
            {
                Ask(title, question, buy);
            }
        }
        else if (currency.Type is ITEMTYPE.MONEY or ITEMTYPE.DIAMOND)
        {
            OfferTopUp();
        }
    }

    /// <summary>Says that the money does not suffice, and leads to the top-up screen if payment is open.</summary>
    public static void OfferTopUp()
    {
        if (PayManager.PayOpened)
        {
            Ask(Localization.GetText("HallCandy_DiamondBuyComment2"), Localization.GetText("HallCandy_AskBuyComment2"),
                () => UIHallCharge.OpenUI());
        }
        else
        {
            UIPopupTips.ShowLocalized("HallStoreNoCandy");
        }
    }

    public static void Ask(string title, string question, Action onYes) =>
        UIPopupDialog.OpenYesNo(title, question, UIPopupDialog.IfConfirmed(onYes));

    /// <summary>
    /// Starts a payment with real money. Against double taps, all buttons that do so share a pause of five seconds, or until it ends.
    /// </summary>
    public static void StartPay(ChargeData product)
    {
        if (PayManager.Instance.PayInfo == null)
        {
            Util.OperateCD.RemoveOperate(PayCooldown);
        }

        if (Util.OperateCD.IsOperate(PayCooldown, PayCooldownMs))
        {
            PayManager.Instance.StartPay(product);
        }
    }
}
