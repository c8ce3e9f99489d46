/*
 * Asks how many bonus cards to use, or offers a single trial card, and sends the request that fits
 * the card's type. Show fills the popup; OnOk then goes to Finish, either directly or through a
 * confirmation when WarningKey finds a reason, and Finish ends in Act.
 */
using static Vexmoor.Client.PropertyType;

namespace Vexmoor.Client;

/// <summary>Uses bonus cards and trial cards. It warns of a bonus that runs already or can bring nothing this week.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupBagPropsSelect", true)]
public sealed class UIPopupBagPropsSelect : AmountPopup<UIPopupBagPropsSelect>
{
    private int _daysOfOne;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public static void Show(BagPropsData data) => ShowWith(window =>
    {
        GoodsData card = data.goodsData;
        // Set before Ask, because GainOf multiplies by it once the picker reports an amount.
        window._daysOfOne = data.time;
        // A trial card is limited to one, since its request carries no amount.
        window.Ask(Localization.GetText("Bag_34"), card, card.Des, card.Type == ITEMTYPE.EXPERIENCE_CARD ? 1 : card.Count, start: 1);
    });

    public void OnOk()
    {
        if (WarningKey() is { } warning)
        {
            FinishIfConfirmed("Bag_34", Localization.GetText(warning));
        }
        else
        {
            Finish();
        }
    }

    /// <summary>
    /// One factor is widened to long first, so the product cannot overflow an int: 3 cards of 7
    /// days show 21.
    /// </summary>
    protected override string GainOf(int amount) => Goods.Type switch
    {
        ITEMTYPE.EXP_BONUS_CARD => Localization.GetText("Bag_Tips_3001", (long)amount * _daysOfOne),
        ITEMTYPE.CANDY_BONUS_CARD => Localization.GetText("Bag_Tips_3051", (long)amount * _daysOfOne),
        _ => "",
    };

    protected override void Act(int amount)
    {
        if (Goods.Type is ITEMTYPE.EXP_BONUS_CARD or ITEMTYPE.CANDY_BONUS_CARD)
        {
            Bag.ReqUseGoodsBonus(Goods.ID, (uint)amount);
        }
        else if (Goods.Type == ITEMTYPE.EXPERIENCE_CARD)
        {
            Bag.ReqUseGoodsExp(Goods.ID);
        }
    }

    private static bool IsReached(int gain, int limit) =>
        SelfPlayerInfo.Instance.playerProperty.GetProperty(gain) >= SelfPlayerInfo.Instance.playerProperty.GetProperty(limit);

    /// <summary>
    /// The first match wins, so a reached weekly limit hides the warning about a running bonus.
    /// </summary>
    private string? WarningKey() => Goods.Type switch
    {
        ITEMTYPE.CANDY_BONUS_CARD when IsReached(PROPERTY_WEEKCANDYCOUNT, PROPERTY_MAXWEEKCANDYCOUNT) => "Bag_35",
        ITEMTYPE.CANDY_BONUS_CARD when Bag.GetHasCandyBuffStart(out _) => "Bag_36",
        ITEMTYPE.EXP_BONUS_CARD when IsReached(PROPERTY_WEEKEXPCOUNT, PROPERTY_MAXWEEKEXPCOUNT) => "Bag_37",
        ITEMTYPE.EXP_BONUS_CARD when Bag.GetHasEXPBuffStart(out _) => "Bag_38",
        _ => null,
    };
}
