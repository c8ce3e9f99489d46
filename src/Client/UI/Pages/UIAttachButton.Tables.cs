/*
 * Looks up what a tab shows from its id alone: icon names, red points and the constant's name. The
 * two icon methods yield names of the kind that InitUI and InitUIBattle load as sprites, and an id
 * missing from a table yields an empty name. The number at the end of a sprite name doesn't tell
 * its state: lobby icons mostly end in 02 when chosen, battle icons mostly in 01, and
 * PicBattleChessLineUp goes against its neighbours, so check both names when adding a tab.
 * GetSystemNameByTab compares the id with each public field of AttachTab by reflection, which
 * relies on those fields being constants; only a uint constant of equal value matches.
 */
namespace Vexmoor.Client;

public sealed partial class UIAttachButton
{
    /// <summary>Empty for a tab without an icon.</summary>
    public static string GetIconNameByTab(uint tab, bool isChoose) => tab switch
    {
        AttachTab.ExchangeTimeGoodsShop => isChoose ? "shangdian-xianshiduihuan_02" : "shangdian-xianshiduihuan_01",
        AttachTab.PicBookEquip => isChoose ? "tongyong-zhuangbei-02" : "tongyong-zhuangbei-01",
        AttachTab.PicGameManual => isChoose ? "tongyong-baike-02" : "tongyong-baike-01",
        AttachTab.PicBookHero => isChoose ? "tongyong-qizi-02" : "tongyong-qizi-01",
        AttachTab.PicOperation => isChoose ? "tongyong-caozuo-02" : "tongyong-caozuo-01",
        AttachTab.EachFllowsFriend => isChoose ? "hufen_02" : "hufen_01",
        AttachTab.FllowsFriend => isChoose ? "guanzhu_02" : "guanzhu_01",
        AttachTab.FansFriend => isChoose ? "fensi_02" : "fensi_01",
        AttachTab.FindFriend => isChoose ? "zhaopengyou_02" : "zhaopengyou_01",
        AttachTab.PlayerDetails => isChoose ? "gerenxinxi-jibenxixin_02" : "gerenxinxi-jibenxixin_01",
        AttachTab.PlayerStat => isChoose ? "gerenxinxi-xiangxishuju_02" : "gerenxinxi-xiangxishuju_01",
        AttachTab.PlayerCombatSettlement => isChoose ? "gerenxinxi-lishijilu_02" : "gerenxinxi-lishijilu_01",
        AttachTab.PicChessLineUp => isChoose ? "tuijianzhenrong_02" : "tuijianzhenrong_01",
        AttachTab.NoviceActivity => isChoose ? "huodong-huobao_02" : "huodong-huobao_01",
        AttachTab.FirstChargeActivity => isChoose ? "huodong-fuli_02" : "huodong-fuli_01",
        AttachTab.SpecialGiftShop => isChoose ? "shangdian-tejialibao_02" : "shangdian-tejialibao_01",
        AttachTab.BlackListFriend => isChoose ? "heimingdan_02" : "heimingdan_01",
        AttachTab.FriendRankView => isChoose ? "youjian-haoyou-02" : "youjian-haoyou-01",
        AttachTab.WorldRankView => isChoose ? "paihangbang_shijie_02" : "paihangbang-shijie-01",
        AttachTab.BagSell => isChoose ? "ck_zhuangbantubiao" : "ck_zhuangbantubiao_feixuanzhong",
        AttachTab.BagProps => isChoose ? "zhuangban_daoju_02" : "zhuangban_daoju_01",
        _ => "",
    };

    /// <inheritdoc cref="GetIconNameByTab"/>
    public static string GetBattleIconNameByTab(uint tab, bool isChoose) => tab switch
    {
        AttachTab.PicBookBattleHero => isChoose ? "junei_icon_qizi01" : "junei_icon_qizi02",
        AttachTab.PicBookBattleEquip => isChoose ? "junei_icon_zhuangbei01" : "junei_icon_zhuangbei02",
        AttachTab.PicBattleOperation => isChoose ? "junei_icon_caozuo01" : "junei_icon_caozuo02",
        AttachTab.PicGameBattleManual => isChoose ? "junei_icon_baike01" : "junei_icon_baike02",
        AttachTab.PicBattleChessLineUp => isChoose ? "junei-tuijianzhenrong_02" : "junei-tuijianzhenrong_01",
        _ => "",
    };

    /// <summary>
    /// Runs the tab's registered rule anew on each call; a tab without a rule has no red point.
    /// </summary>
    public static bool GetRedPointByTab(uint tab) => RedPoints.Has(tab);

    /// <summary>
    /// Lets through NoviceActivity alone. If FirstChargeActivity had a rule that returns true,
    /// GetRedPointByTab would return true for it and this false, without running the rule.
    /// </summary>
    public static bool GetActivitiesRedPointByTab(uint tab) => tab == AttachTab.NoviceActivity && RedPoints.Has(tab);

    /// <summary>The name of the id in <see cref="AttachTab"/>; empty for an unknown one.</summary>
    public static string GetSystemNameByTab(uint tab) =>
        Array.Find(typeof(AttachTab).GetFields(), field => tab.Equals(field.GetRawConstantValue()))?.Name ?? "";
}
