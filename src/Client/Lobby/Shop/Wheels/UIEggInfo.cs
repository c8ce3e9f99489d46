/*
 * Draws a wheel's texts, prizes, guarantee progress and two turn buttons, and begins a turn when
 * one is pressed. InitUI stores the wheel and draws everything, while Refresh redraws only the
 * progress and the discounts of the stored wheel. Both buttons lead to Turn, which checks that the
 * wheel is still open and then either spends tickets at once or opens the confirmation window.
 */
namespace Vexmoor.Client;

/// <summary>A wheel's banner: what it is, how near its sure prize is, and the two buttons that turn it.</summary>
public sealed class UIEggInfo : UILink
{
    private const int LastingDays = 366;

    public WheelPicture Wheel = null!;
    public Text textTitle = null!;
    public Text textDes = null!;
    public Text textTitle4 = null!;
    public Text textTime = null!;
    public Text textSliderValue = null!;
    public Image SliderFill = null!;
    public SceneObject goPSNode = null!;
    public ButtonView btnLuckyOne = null!;
    public ButtonView btnLuckyMore = null!;
    public Text textOneValue = null!;
    public Text textMoreValue = null!;

    /// <summary>
    /// An empty wheel stands here until InitUI runs, so the methods can read it without a null
    /// check.
    /// </summary>
    private EggData _egg = new();

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public void InitUI(EggData eggData, GoodsData? ticket)
    {
        _egg = eggData;
        // SubName holds up to three text keys: "a|b" fills the title and the description, and
        // looks up null for the third text.
        string[] keys = eggData.SubName.Split('|');
        textTitle.Value = Localization.GetCfgText(keys[0]);
        textDes.Value = Localization.GetCfgText(keys.ElementAtOrDefault(1));
        textTitle4.Value = Localization.GetCfgText(keys.ElementAtOrDefault(2));
        Wheel.Show(CfgDataMgr.Instance.GetGoodsDatasByEggId(eggData.Id, disShow: false) ?? []);

        DateTime end = Utility.ToDate(eggData.EndTime);
        // Duration drops the sign, so an end 400 days from now, before or after, takes the text
        // without a date; one 30 days away shows month, day and hour.
        textTime.Value = (end - Util.GetSvrDateTime()).Duration().Days < LastingDays
            ? Localization.GetText("HallStore_4", end.Month, end.Day, end.Hour)
            : Localization.GetText("HallStore_14");
        ShowOption(0, btnLuckyOne, ticket);
        ShowOption(1, btnLuckyMore, ticket);
        Refresh();
    }

    /// <summary>What a turn changes, and the tickets in the bag.</summary>
    public void Refresh()
    {
        UpdateFillAmount();
        ShowDiscount(0, textOneValue);
        ShowDiscount(1, textMoreValue);
    }

    public void UpdateFillAmount()
    {
        long misses = SelfPlayerInfo.Instance.GetEggLowQualityCount(_egg.Id);
        textSliderValue.SetKey("HallStore_7", misses, _egg.GuaranteeCount);
        // Without a guarantee the bar stays empty instead of dividing by zero. With one, 45 misses
        // of 60 fill it to 0.75, and the particles start at 1.
        SliderFill.FillAmount = _egg.GuaranteeCount == 0 ? 0 : (float)misses / _egg.GuaranteeCount;
        goPSNode.SetActive(SliderFill.FillAmount >= 1);
    }

    public void OnLuckyOne()
    {
        if (_egg.MaxCount > 0 && SelfPlayerInfo.Instance.GetEggCountById(_egg.Id) > _egg.MaxCount)
        {
            UIPopupTips.ShowLocalized("HallStore_16");
            return;
        }

        Turn(option: 0);
    }

    public void OnLuckyMore() => Turn(option: 1);

    public void ShowAllPrizes() => UIHallShopPreview.OpenUI(_egg.Id);

    public void ShowGeneralRules() => UIPopupRules.ShowLocalized(Localization.GetText("HallStore_DesTitle"), "HallStore_DesComment");

    /// <summary>
    /// A wheel with fewer options yields an empty one here, so callers need no range check.
    /// </summary>
    private EggConsume OptionAt(int index) => _egg.BuyHeadPicConsume.ElementAtOrDefault(index) ?? new();

    private void ShowOption(int index, ButtonView button, GoodsData? ticket)
    {
        uint turns = OptionAt(index).Count;
        button.SceneObject.SetActive(_egg.Type == EGGTYPE.EGG_COMMON);
        button.Label.SetKey("HallStore_8", turns);
        // Turns times the cost of one turn: 10 turns at 2 tickets show 20. A wheel that lists no
        // cost shows 0.
        button.ShowPrice(turns * (_egg.EggLotteryConsumes.FirstOrDefault()?.Count ?? 0), ticket?.GetSprite());
    }

    /// <summary>Only tickets that have yet to be bought can be cheaper.</summary>
    private void ShowDiscount(int index, Text discount)
    {
        EggConsume option = OptionAt(index);
        // Whole-number division drops the remainder: 95 for 10 turns counts as 9 each. An option
        // without turns or price gives 0 and never reaches the division.
        long pricePerTurn = option is { Count: > 0, Consumes: [var price, ..] } ? price.Count / option.Count : 0;
        int percentOff = option.Count == 0 || Bag.CheckBuyEggTicketConsume(_egg, option.Count)
            ? 0
            : Discount.PercentOff(_egg.OriginalPrice.FirstOrDefault()?.Count ?? 0, pricePerTurn);
        discount.Transform.Parent!.SceneObject.SetActive(percentOff > 0);
        discount.SetKey("HallStore_11", percentOff);
    }

    private void Turn(int option)
    {
        // A season's wheel can close while its page is open.
        if (!Bag.GetEggData(out List<EggData> open) || !open.Contains(_egg))
        {
            UIPopupTips.ShowLocalized("Shop_WheelClosed");
            // Reads the open wheels again, so that the shop's list drops the closed one.
            UIHallShop.Instance.InitUI(null);
            return;
        }

        uint turns = OptionAt(option).Count;
        if (Bag.CheckBuyEggTicketConsume(_egg, turns))
        {
            Bag.SendEggLotteryCost(_egg.Id, turns);
        }
        else
        {
            UIHallLotteryConfirm.OpenUI(_egg, turns);
        }
    }
}
