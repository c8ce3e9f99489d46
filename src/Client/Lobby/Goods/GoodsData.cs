namespace Vexmoor.Client;

/// <summary>An item with a count: an entry of the bag, or an award, price or preview that is only shown.</summary>
public partial class GoodsData
{
    protected GoodsData(ItemData? baseData, int count)
    {
        BaseData = baseData;
        Count = count;
        ParentId = baseData == null ? 0 : CfgDataMgr.Instance.GetGoodsParentId(baseData.Id);
    }

    /// <summary>The item's table row; null only for an avatar.</summary>
    public ItemData? BaseData { get; }

    public int Count { get; set; }

    /// <summary>The low 32 bits of the server's instance id.</summary>
    public uint InstanceId { get; set; }

    /// <summary>The avatar that the item belongs to, or 0.</summary>
    public uint ParentId { get; set; }

    /// <summary>Anything that a screen wants to keep with the entry.</summary>
    public object? ExtObj { get; set; }

    /// <summary>Server time in seconds; 0 for a permanent item.</summary>
    public virtual long ExpireTime { get; set; }

    public virtual uint ID => BaseData?.Id ?? 0;

    public GoodsIds Ids => new(ID, InstanceId);

    public ITEMTYPE Type => BaseData?.Type ?? ITEMTYPE.ITEMTYPE_NULL;

    public virtual ITEMQUALITY Quality => BaseData!.Quality;

    public string QualityText => Localization.GetText($"Common_QuaTxt_{(int)Quality}");

    public virtual string Name => TableTexts.ItemName(BaseData!);

    public virtual string Des => TableTexts.ItemDescription(BaseData!);

    public virtual bool IsUsing => BagDataMgr.Instance.IsGoodsUsing(ID, InstanceId);

    public long RemainTime => ExpireTime - Util.GetSvrUtcTime();

    public virtual bool IsValid => ExpireTime == 0 || RemainTime > 0;

    public string ModelRes => BaseData?.Model ?? "";

    public virtual string ModelPath => BaseData!.ModelPath();

    public virtual string HighModelPath => BaseData!.HighModelPath();

    public bool CanSell => BaseData?.CanSell ?? false;

    public bool IsMultiply => BaseData?.CanMultiply ?? false;

    /// <summary>The player has it for good, so a further copy could only be sold.</summary>
    public bool WouldBeSpare => !IsMultiply && BagDataMgr.Instance.GetGoodsData(ID) is { ExpireTime: 0 };

    public static GoodsData? Create(ItemData? baseData, int count) => baseData?.Type switch
    {
        null => null,
        ITEMTYPE.CHESS_PLAYER_SKIN => new GoodsDataChessPlayerSkin(baseData, count),
        ITEMTYPE.CHESS_EFFECTS => new GoodsDataDamageEffect(baseData, count),
        _ => new GoodsData(baseData, count),
    };

    /// <summary>Null for an id that the item table lacks.</summary>
    public static GoodsData? Create(uint id, int count) => Create(CfgDataMgr.Instance.GetItemBaseData(id), count);

    /// <summary>Copies for display. Items that the table does not know are left out.</summary>
    public static List<GoodsData> Of(IEnumerable<Award?> awards) =>
        [.. awards.OfType<Award>().Select(award => Create(award.Id, (int)award.Count)).OfType<GoodsData>()];

    /// <summary>The items of a type in table order, with count 0; null for a type without items.</summary>
    public static List<GoodsData>? Create(ITEMTYPE tp, bool onlyOne) => CfgDataMgr.Instance.GetItemBaseDatasByType(tp) is { } rows
        ? [.. rows.Take(onlyOne ? 1 : rows.Count).Select(row => Create(row, 0)!)]
        : null;

    /// <summary>Highest quality first, then highest id.</summary>
    public static int ItemIComparerByQuality(GoodsData a, GoodsData b) => ItemIComparerByQualityById(b, a);

    /// <summary>Lowest quality first, then lowest id.</summary>
    public static int ItemIComparerByQualityById(GoodsData a, GoodsData b) => (a.Quality, a.ID).CompareTo((b.Quality, b.ID));

    /// <summary>The icon in that size, or else in its usual one.</summary>
    public virtual Sprite? GetSprite(eSpriteSizeType st = eSpriteSizeType.Null) => LoadIcon(BaseData!.Icon, st);

    /// <summary>Takes count, instance and expiry from a record of the same item.</summary>
    public int Update(CSDTItem? item)
    {
        if (item?.Id == ID)
        {
            Count = (int)item.Count;
            InstanceId = (uint)item.InstanceId;
            ExpireTime = item.SurviveTime;
        }

        return Count;
    }

    public int Update(Award awd) => Count += new GoodsIds(awd.Id, (uint)awd.InstanceId) == Ids ? (int)awd.Count : 0;

    public int Update(Consume con) => Count -= new GoodsIds(con.Id, (uint)con.InstanceId) == Ids ? (int)con.Count : 0;

    protected static Sprite? LoadIcon(string name, eSpriteSizeType size) =>
        UIAtlasManager.Instance.LoadSprite(name, size) ?? UIAtlasManager.Instance.LoadSprite(name);
}
