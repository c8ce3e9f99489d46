namespace Vexmoor.Client;

// Shared entries with count 0, for screens that only show an item. Callers must not change them.
public partial class GoodsData
{
    private const string FallbackSprite = "headicon_12";

    private static readonly Dictionary<uint, GoodsData> Shared = [];

    static GoodsData() => ResUtility.ResUpdateCallback += ClearDefaultGoodsDatas;

    /// <summary>For id 0 or an unknown id, the first item of <paramref name="tp"/>; null when there is none.</summary>
    public static GoodsData? GetGoodsData(uint id, ITEMTYPE tp = ITEMTYPE.ITEMTYPE_NULL)
    {
        CfgDataMgr tables = CfgDataMgr.Instance;
        if ((tables.GetItemBaseData(id) ?? tables.GetItemBaseDatasByType(tp)?[0]) is not { } row)
        {
            return null;
        }

        if (!Shared.TryGetValue(row.Id, out GoodsData? goods))
        {
            goods = Create(row, 0)!;
            Shared[row.Id] = goods;
        }

        return goods;
    }

    public static Sprite? GetGoodsSprite(uint id, ITEMTYPE tp = ITEMTYPE.ITEMTYPE_NULL, eSpriteSizeType st = eSpriteSizeType.Null) =>
        GetGoodsData(id, tp)?.GetSprite(st) ?? UIAtlasManager.Instance.LoadSprite(FallbackSprite);

    public static string GetGoodsName(uint id) => GetGoodsData(id)?.Name ?? "";

    public static string GetGoodsDes(uint id) => GetGoodsData(id)?.Des ?? "";

    public static string GetModelPath(uint id, bool bHigh) => (bHigh ? GetGoodsData(id)?.HighModelPath : GetGoodsData(id)?.ModelPath) ?? "";

    public static void ClearDefaultGoodsDatas() => Shared.Clear();
}
