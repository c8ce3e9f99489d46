/*
 * Keeps the id of the skin shown now and, by item type, the ids of the items in use; look and
 * texts come from the avatar's row or from that skin. UpdateShow and UpdateSetting take this state
 * from records, while SetGoodsUsing and SetGoodsFree change single entries and raise ChangeDlg.
 * The lists hold only ids, so ownership and expiry are asked of BagDataMgr. Reading the current
 * skin may draw one, so getters built on it can change state.
 */
namespace Vexmoor.Client;

/// <summary>An avatar. It is no item itself: it shows one of its skins and keeps the lists of its own items in use.</summary>
public sealed class GoodsDataChessPlayer(ChessPlayerData? data) : GoodsData(baseData: null, count: 0)
{
    private readonly Dictionary<ITEMTYPE, List<GoodsIds>> _usingDic = [];
    private uint _curShowSkinId;

    public GoodsDataChessPlayer(uint id) : this(CfgDataMgr.Instance.GetGoodsRelationData(id))
    {
    }

    public event Action? ChangeDlg;

    public override uint ID => data?.Id ?? 0;

    public override string Name => data != null ? Localization.GetCfgText(data.Name) : CurrentSkinData?.Name ?? "Chess Player";

    public override string Des => CurrentSkinData?.Des ?? "";

    public override string ModelPath => CurrentSkinData?.ModelPath ?? "";

    public override string HighModelPath => CurrentSkinData?.HighModelPath ?? "";

    /// <summary>
    /// BaseData is null here and the inherited getter would dereference it, hence the override with
    /// a fallback.
    /// </summary>
    public override ITEMQUALITY Quality => CurrentSkinData?.Quality ?? ITEMQUALITY.WHITE;

    /// <summary>One of its skins is owned and has not expired.</summary>
    public override bool IsValid => data != null && data.Skins.Any(skin => IsOwnedAndValid(new GoodsIds(skin)));

    /// <summary>One of its skins in use is owned and has not expired.</summary>
    public bool IsCanUsing => UsingList(ITEMTYPE.CHESS_PLAYER_SKIN).Exists(IsOwnedAndValid);

    public override bool IsUsing => BagDataMgr.Instance.IsUsingChessPlayer(ID);

    /// <summary>
    /// CurrentSkinData is a shared display entry without the player's expiry, so the time is read
    /// from the bag.
    /// </summary>
    public override long ExpireTime => BagDataMgr.Instance.GetGoodsData(CurrentSkinId, 0)?.ExpireTime ?? base.ExpireTime;

    public uint DefaultSkinId => data?.Skins.FirstOrDefault() ?? 0;

    /// <summary>
    /// With no skin chosen yet, the call draws one and stores it in _curShowSkinId, which is then
    /// read. If nothing can be drawn, the default is returned but not stored, so the next read
    /// tries again.
    /// </summary>
    public uint CurrentSkinId => _curShowSkinId != 0 || RandomOneSkinId(bSmallId: false) != 0 ? _curShowSkinId : DefaultSkinId;

    public GoodsData? CurrentSkinData => GetGoodsData(CurrentSkinId);

    public static List<GoodsDataChessPlayer> Create(IEnumerable<ChessPlayerData> datas) =>
        [.. datas.Select(row => new GoodsDataChessPlayer(row))];

    public override Sprite? GetSprite(eSpriteSizeType st = eSpriteSizeType.Null) =>
        data != null ? LoadIcon(data.Icon, st) : CurrentSkinData?.GetSprite(st);

    /// <summary>Changes to another skin in use that has not expired and returns it; 0, and no change, when there is none.</summary>
    /// <param name="bSmallId">Takes the lowest id. Otherwise one is drawn, but of several never the last.</param>
    public uint RandomOneSkinId(bool bSmallId)
    {
        // A skin that the bag lacks passes this filter; only one found there as expired is
        // dropped. With skins 5 and 7 in use and 5 shown, only 7 remains.
        List<GoodsIds> others = UsingList(ITEMTYPE.CHESS_PLAYER_SKIN)
            .FindAll(skin => skin.Id != _curShowSkinId && BagDataMgr.Instance.GetGoodsData(skin) is not { IsValid: false });
        if (others.Count == 0)
        {
            return 0;
        }

        _curShowSkinId = bSmallId ? others.Min(skin => skin.Id) : others[EngineRandom.Range(0, others.Count - 1)].Id;
        return _curShowSkinId;
    }

    public void UpdateShow(CSDTChessPlayer cp)
    {
        if (cp.Id == ID)
        {
            _curShowSkinId = cp.Skin;
        }
    }

    public void UpdateSetting(CSDTChessPlayer cps)
    {
        // Replaces these four lists whole, leaves other types alone and does not raise ChangeDlg.
        // The id is not compared, so callers must pass this avatar's record.
        _usingDic[ITEMTYPE.CHESS_PLAYER_ACTION] = [.. cps.Actions.Select(id => new GoodsIds(id))];
        _usingDic[ITEMTYPE.CHESS_PLAYER_SKIN] = [.. cps.Skins.Select(id => new GoodsIds(id))];
        _usingDic[ITEMTYPE.CHESS_PLAYER_PICTURE] = [.. cps.Pictures.Select(id => new GoodsIds(id))];
        _usingDic[ITEMTYPE.CHESS_PLAYER_VOICE] = [.. cps.Voices.Select(id => new GoodsIds(id))];
    }

    public void SetGoodsUsing(ITEMTYPE tp, uint id, uint insId)
    {
        var item = new GoodsIds(id, insId);
        if (!UsingList(tp).Contains(item))
        {
            UsingList(tp).Add(item);
        }

        // Raised even when the item was already in the list.
        NotifyDataChange();
    }

    public void SetGoodsUsing(uint id, uint insId) => SetGoodsUsing(CfgDataMgr.Instance.GetItemType(id), id, insId);

    public void SetGoodsUsing(GoodsData gd) => SetGoodsUsing(gd.Type, gd.ID, gd.InstanceId);

    public void SetGoodsFree(ITEMTYPE tp, uint id, uint insId)
    {
        UsingList(tp).Remove(new GoodsIds(id, insId));
        NotifyDataChange();
    }

    public void SetGoodsFree(uint id, uint insId) => SetGoodsFree(CfgDataMgr.Instance.GetItemType(id), id, insId);

    public void SetGoodsFree(GoodsData gd) => SetGoodsFree(gd.Type, gd.ID, gd.InstanceId);

    public bool IsGoodsUsing(uint id, uint insId) => UsingList(CfgDataMgr.Instance.GetItemType(id)).Contains(new GoodsIds(id, insId));

    public int GetUsingGoodsCnt(ITEMTYPE tp) => UsingList(tp).Count;

    public void NotifyDataChange() => Guarded.Call(ChangeDlg);

    private static bool IsOwnedAndValid(GoodsIds item) => BagDataMgr.Instance.GetGoodsData(item) is { IsValid: true };

    /// <summary>
    /// Adds an empty list for a type not seen before, so callers can count or add without a null
    /// check.
    /// </summary>
    private List<GoodsIds> UsingList(ITEMTYPE type) => _usingDic.GetOrAdd(type);
}
