/*
 * Looks up packs, machines and charges, and builds the sorted prize lists of machines and chests.
 * For a machine, Featured or CommonPools picks the rows and ByEgg groups, converts and sorts them;
 * EggPrizes holds the result as an index that GetGoodsDatasByEggId reads. A chest goes from its
 * prop row to a pool number, and its list is built anew on each call.
 */
namespace Vexmoor.Client;

// Gift packs, lottery machines and chests.
public sealed partial class CfgDataMgr
{
    /// <summary>
    /// Must stay above the last position in PrizeOrder, now 9, so that unlisted types sort behind
    /// the listed ones.
    /// </summary>
    private const int Unranked = 99;

    /// <summary>
    /// The position is the rank, from 0 for SCENE to 9 for HEAD_PIC_FRAME, so moving an entry
    /// reorders the machines' prizes too.
    /// </summary>
    private static readonly ITEMTYPE[] PrizeOrder =
    [
        ITEMTYPE.SCENE, ITEMTYPE.CHESS_PLAYER_SKIN, ITEMTYPE.CHESS_EFFECTS, ITEMTYPE.CHESS_COMBINE_EFFECT, ITEMTYPE.EMOTION,
        ITEMTYPE.CHAT_BUBBLE, ITEMTYPE.CHAT_DANMAKU, ITEMTYPE.STREAK_WIN_TOOLTIP, ITEMTYPE.HEAD_PIC, ITEMTYPE.HEAD_PIC_FRAME,
    ];

    private static readonly PbResListHolder<GoodsInfo, GoodsDetail> Packs = new(Folder + "goodsinfo", table => table.Datas);
    private static readonly PbResListHolder<GoodsRandInfo, GoodsRandData> Stocks = new(Folder + "goodsrandinfo", table => table.Datas);
    private static readonly PbResListHolder<EggInfo, EggData> Eggs = new(Folder + "egginfo", table => table.Datas);
    private static readonly PbResHolder<EggAwardInfo> EggPrizes = new(Folder + "eggawardinfo");
    private static readonly PbResListHolder<RandChestAwardInfo, RandChestAward> ChestPrizes =
        new(Folder + "randchestawardinfo", table => table.Datas);
    private static readonly PbResListHolder<ChargeInfo, ChargeData> Charges = new(Folder + "chargeinfo", table => table.Datas);

    /// <summary>The rows of all payment channels; <see cref="ShopMgr"/> picks from them.</summary>
    public IReadOnlyList<ChargeData> ChargeDatas => Charges.Datas;

    public GoodsDetail? GetGoodsDetailById(uint id) => Packs.First(static row => row.Id, id);

    public GoodsRandData? GetGoodsRandDataById(uint uid) => Stocks.First(static row => row.Uid, uid);

    public EggData? GetEggDataByID(uint id) => Eggs.First(static row => row.Id, id);

    public EggData? GetEggDataByType(EGGTYPE type) => Eggs.First(static row => row.Type, type);

    /// <summary>The undiscounted price of one draw.</summary>
    public int GetEggPriceByType(EGGTYPE type) => GetEggDataByType(type)?.OriginalPrice is [var price, ..] ? (int)price.Count : 0;

    /// <summary>Where a type stands in lists of prizes, lowest first.</summary>
    public int GetSortByType(ITEMTYPE type) => RankOf(type);

    /// <summary>A machine's featured prizes, each item once, or all prizes of its common pool; plainest first. Null for none.</summary>
    public IReadOnlyList<GoodsData>? GetGoodsDatasByEggId(uint eggId, bool disShow) =>
        (disShow ? EggPrizes.Index(static table => Featured(table)) : EggPrizes.Index(static table => CommonPools(table)))
            .GetValueOrDefault(eggId);

    /// <summary>
    /// Grouping keeps the incoming order, so within one type prizes run by quality, then ID. A
    /// machine without common prizes gives an empty dictionary, not null.
    /// </summary>
    public Dictionary<ITEMTYPE, List<GoodsData>> GetDicGoodDataByEggId(uint eggId) => (GetGoodsDatasByEggId(eggId, disShow: false) ?? [])
        .GroupBy(prize => prize.Type).ToDictionary(same => same.Key, same => same.ToList());

    /// <summary>What a chest may hold, finest first; null for an item that is no prop.</summary>
    public List<GoodsData>? GetAwardByBoxId(uint boxId) => GetPropInfoCfgInfo(boxId) is not { } chest ? null
        : [.. GoodsData.Of(ChestPrizes.All(static row => row.PoolId, chest.PoolId).Select(row => row.AwardItem))
            .OrderByDescending(prize => prize.Quality).ThenByDescending(prize => prize.ID)];

    /// <summary>
    /// IndexOf gives -1 for an unlisted type, which becomes 99; EMOTION gives 4.
    /// </summary>
    private static int RankOf(ITEMTYPE type) => Array.IndexOf(PrizeOrder, type) is >= 0 and var rank ? rank : Unranked;

    /// <summary>
    /// The machine is part of the key, so an item shown by two machines stays in both, while its
    /// repeats within one machine are dropped.
    /// </summary>
    private static Dictionary<uint, GoodsData[]> Featured(EggAwardInfo table) =>
        ByEgg(table.Datas.Where(row => row.IsDisplay).DistinctBy(row => (row.EggId, row.AwardItem?.Id)));

    /// <summary>
    /// Repeats are kept here: an item in two rows of the pool is listed twice.
    /// </summary>
    private static Dictionary<uint, GoodsData[]> CommonPools(EggAwardInfo table) =>
        ByEgg(table.Datas.Where(row => row.PoolType == EGGPOOLTYPE.POOL_COMMON));

    /// <summary>
    /// Machines whose awards yield no goods are left out, which is why callers get null and not an
    /// empty array. Quality outweighs type: (1, 9, 50) comes before (2, 0, 10), and rank and ID
    /// only settle ties.
    /// </summary>
    private static Dictionary<uint, GoodsData[]> ByEgg(IEnumerable<EggAward> rows) => rows
        .GroupBy(row => row.EggId, row => row.AwardItem)
        .Where(awards => GoodsData.Of(awards).Count > 0)
        .ToDictionary(awards => awards.Key, awards => GoodsData.Of(awards)
            .OrderBy(prize => (prize.Quality, RankOf(prize.Type), prize.ID)).ToArray());
}
