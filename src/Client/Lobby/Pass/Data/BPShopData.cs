/*
 * Joins a row of the shop table with the player's BuyNumber, and derives from them the level lock,
 * the purchase limit and the texts about it.
 */
namespace Vexmoor.Client;

/// <summary>One entry of the pass shop.</summary>
public sealed class BPShopData(PassportShopData data)
{
    public PassportShopData Data => data;

    public int Id => (int)data.Id;

    public int SortId => (int)data.SortId;

    /// <summary>0 for no limit.</summary>
    public int BuyLimit => (int)data.BuyLimit;

    public int LvLimit => (int)data.PassportLevel;

    /// <summary>
    /// Only the first price of the row counts; a row without one gets an empty Consume instead of
    /// null.
    /// </summary>
    public Consume Consume { get; } = data.Consumes.FirstOrDefault() ?? new Consume();

    public REFRESHTYPE RefreshType => data.RefreshType;

    /// <summary>Since the limit was last renewed.</summary>
    public int BuyNumber { get; set; }

    public GoodsData? GoodsData { get; } = BPGoods.Of(data.Awards.FirstOrDefault());

    public bool IsUnlock => BattlePassportMgr.Instance.CurLv >= LvLimit;

    public string BuyProgressTxt => $"{BuyNumber}/{BuyLimit}";

    /// <summary>
    /// The last three arms are reached only for REFRESHTYPE_NULL, in order: no limit, some left,
    /// none left.
    /// </summary>
    public string RefreshTypeTxt => RefreshType switch
    {
        REFRESHTYPE.REFRESHTYPE_DAY => Localization.GetText("BattlePassport_Tips_27"),
        REFRESHTYPE.REFRESHTYPE_WEEK => Localization.GetText("BattlePassport_Tips_28"),
        not REFRESHTYPE.REFRESHTYPE_NULL => "",
        _ when BuyLimit < 1 => Localization.GetText("BattlePassport_Tips_32"),
        _ when BuyNumber < BuyLimit => Localization.GetText("BattlePassport_Tips_29"),
        _ => Localization.GetText("BattlePassport_Tips_33"),
    };

    /// <summary>
    /// Reaching the limit exactly counts: with a limit of 5 and 3 bought, a curNum of 1 gives false
    /// and 2 gives true.
    /// </summary>
    public bool IsBuyLimit(int curNum) => BuyLimit != 0 && curNum + BuyNumber >= BuyLimit;
}
