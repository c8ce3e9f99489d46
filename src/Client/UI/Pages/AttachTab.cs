/*
 * Maps page names to the numbers by which PageHost tells pages apart. PageHost.IdOf finds a
 * constant by its name through reflection, so the names in PageHost.Pages must match these
 * exactly, and a constant must stay a public uint. A name without a match throws an
 * ArgumentException when the tabs are bound.
 */
namespace Vexmoor.Client;

/// <summary>The ids of all tab pages. A page's class is named after its id.</summary>
public static class AttachTab
{
    /// <summary>
    /// PageHost.CurrentTab starts with this value, so it must not be given to a real page: Show
    /// would take that page for the present one and return without making it.
    /// </summary>
    public const uint None = 0;
    /// <summary>
    /// Ids must differ, as PageHost keeps its made pages by id.
    /// </summary>
    public const uint EggCommon = 1;
    public const uint ExchangeTimeGoodsShop = 2;
    public const uint PicBookEquip = 3;
    public const uint PicGameManual = 4;
    public const uint PicBookHero = 5;
    public const uint PicOperation = 6;
    public const uint PicBookBattleHero = 7;
    public const uint EachFllowsFriend = 8;
    public const uint FllowsFriend = 9;
    public const uint FansFriend = 10;
    public const uint FindFriend = 11;
    public const uint PlayerDetails = 12;
    public const uint PlayerStat = 13;
    public const uint PicBookBattleEquip = 14;
    public const uint PicBattleOperation = 15;
    public const uint PicGameBattleManual = 16;
    public const uint PlayerCombatSettlement = 17;
    public const uint PicChessLineUp = 18;
    public const uint PicLineUpInfo = 19;
    public const uint PicCombinationInfo = 20;
    public const uint PicStrategyInfo = 21;
    public const uint NoviceActivity = 22;
    public const uint FirstChargeActivity = 23;
    public const uint PicBattleChessLineUp = 24;
    public const uint PicBattleStrategyInfo = 25;
    public const uint PicBattleLineUpInfo = 26;
    public const uint PicBattleCombinationInfo = 27;
    public const uint SpecialGiftShop = 28;
    public const uint BlackListFriend = 29;
    public const uint EggActivity = 30;
    public const uint EggSpeclal = 31;
    public const uint FriendRankView = 32;
    public const uint WorldRankView = 33;
    public const uint BagSell = 34;
    public const uint BagProps = 35;
    public const uint CombatMelee = 36;
}
