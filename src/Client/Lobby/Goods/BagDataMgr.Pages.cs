namespace Vexmoor.Client;

public enum eBagShowType
{
    All = 0,
    ChessPlayer = 1,
    Scene = 2,
    General = 3,
    Sell = 4,
    ChessSkin = 5,
    Props = 6,
}

// What the bag's pages list.
public sealed partial class BagDataMgr
{
    /// <summary>The first entry stands for all the others.</summary>
    public static readonly IReadOnlyList<ITEMTYPE> CanSellItemTypes =
    [
        ITEMTYPE.ITEMTYPE_NULL, ITEMTYPE.CHESS_PLAYER_SKIN, ITEMTYPE.SCENE, ITEMTYPE.HEAD_PIC, ITEMTYPE.CHAT_BUBBLE, ITEMTYPE.EMOTION,
        ITEMTYPE.CHESS_EFFECTS, ITEMTYPE.CHESS_COMBINE_EFFECT, ITEMTYPE.HEAD_PIC_FRAME, ITEMTYPE.STREAK_WIN_TOOLTIP, ITEMTYPE.CHAT_DANMAKU,
    ];

    public static readonly IReadOnlyList<ITEMTYPE> PropsItemTypes =
        [ITEMTYPE.EXP_BONUS_CARD, ITEMTYPE.CANDY_BONUS_CARD, ITEMTYPE.PASSPORT_TASK_CARD, ITEMTYPE.RAND_CHEST, ITEMTYPE.EXPERIENCE_CARD];

    public bool IsSellItemTypes(ITEMTYPE tp) => CanSellItemTypes.Contains(tp);

    public List<GoodsData> GetGoodsDatas(eBagShowType tp) => tp switch
    {
        eBagShowType.All => [.. GetGoodsDatas(ITEMTYPE.SCENE), .. GetGoodsDatas(ITEMTYPE.HEAD_PIC)],
        eBagShowType.ChessPlayer => [.. GetGoodsDatas(ITEMTYPE.CHESS_PLAYER_SKIN)],
        eBagShowType.Scene => [.. GetGoodsDatas(ITEMTYPE.SCENE)],
        eBagShowType.General => [.. GetGoodsDatas(ITEMTYPE.HEAD_PIC)],
        _ => [],
    };

    public List<GoodsData> GetPropsGoodsDatas() => InPageOrder(PropsItemTypes.SelectMany(type => GetGoodsDatas(type)));

    /// <summary>The props page's rows, and the chosen one: the same prop as before if it is still owned, else the first.</summary>
    /// <returns>Null, like the rows, when no prop is owned.</returns>
    public BagPropsData? GetCurrentGoodsData(BagPropsData? bagPropsData, out List<BagPropsData>? listItems)
    {
        List<GoodsData> props = GetPropsGoodsDatas();
        if (props.Count == 0)
        {
            listItems = null;
            return null;
        }

        GoodsData chosen = props.Find(prop => prop.Ids == bagPropsData?.goodsData.Ids) ?? props[0];
        listItems = props.ConvertAll(Row);
        return Row(chosen);

        BagPropsData Row(GoodsData prop) => BagPropsData.CreatItem(prop, prop == chosen, IsNewGetGoods(prop.ID), param: true);
    }

    /// <summary>What can be sold, up to a quality. The offers are copies of the bag's entries.</summary>
    public List<GoodsData> GetCurSellGoodsData(ITEMTYPE tp, ITEMQUALITY quality)
    {
        HashSet<uint> kept = [];
        IEnumerable<ITEMTYPE> types = tp == ITEMTYPE.ITEMTYPE_NULL ? CanSellItemTypes.Skip(1) : [tp];
        return InPageOrder(types.SelectMany(type => GetCanSellGoodsDatas(GetGoodsDatas(type), kept, quality)));
    }

    /// <summary>Offers whole stacks, and of other items every copy but the first, whose id joins <paramref name="onceIds"/>.</summary>
    public List<GoodsData> GetCanSellGoodsDatas(IEnumerable<GoodsData> datas, HashSet<uint> onceIds, ITEMQUALITY quality)
    {
        List<GoodsData> offers = [];
        foreach (GoodsData goods in datas.Where(entry => entry.Quality <= quality))
        {
            bool isSpare = goods.IsMultiply ? goods.Count > 0 : !onceIds.Add(goods.ID);
            if (isSpare && GoodsData.Create(goods.ID, goods.IsMultiply ? goods.Count : 1) is { } offer)
            {
                offer.InstanceId = goods.InstanceId;
                offers.Add(offer);
            }
        }

        return offers;
    }

    public bool GetHasCandyBuffStart(out long candyEndTime) => IsRunning(Player.candyBonus, out candyEndTime);

    public bool GetHasEXPBuffStart(out long expEndTime) => IsRunning(Player.expBonus, out expEndTime);

    private static bool IsRunning(IDictionary<uint, long> bonuses, out long endTime)
    {
        endTime = bonuses.Count == 0 ? 0 : bonuses.Values.Max();
        return endTime > Util.GetSvrUtcTime();
    }

    private static List<GoodsData> InPageOrder(IEnumerable<GoodsData> goods) =>
        [.. goods.OrderBy(entry => entry.Type).ThenByDescending(entry => entry.Quality).ThenBy(entry => entry.ID)];
}
