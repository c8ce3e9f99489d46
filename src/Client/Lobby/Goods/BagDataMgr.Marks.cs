/*
 * Keeps two kinds of mark, both grouped by item type. New marks are per copy and rest on
 * _gotGoods, the seen ids stored in the account profile; newly received marks are per id and live
 * in memory. InitGotGoods has to run before awards are booked, since AddGoods asks _gotGoods
 * whether an item is new. Changes to the marks raise the two events, so that screens can count
 * again.
 */
namespace Vexmoor.Client;

// Red points. A "new" mark stands on an item that the account never had; a "newly received" mark on any award since the last look.
public sealed partial class BagDataMgr
{
    private static readonly ITEMTYPE[] GeneralSettingTypes =
    [
        ITEMTYPE.HEAD_PIC, ITEMTYPE.HEAD_PIC_FRAME, ITEMTYPE.CHAT_BUBBLE, ITEMTYPE.CHAT_DANMAKU, ITEMTYPE.EMOTION,
        ITEMTYPE.CHESS_EFFECTS, ITEMTYPE.CHESS_COMBINE_EFFECT, ITEMTYPE.STREAK_WIN_TOOLTIP,
    ];

    private readonly HashSet<uint> _gotGoods = [];
    private readonly Dictionary<ITEMTYPE, HashSet<GoodsIds>> _newGoods = [];
    private readonly Dictionary<ITEMTYPE, HashSet<uint>> _newGetGoods = [];
    private bool _isGotGoodsChanged;

    public event Action? BagNewGoodsChangeDlg;

    public event Action? NewGetGoodsDlg;

    /// <summary>
    /// Built on first use: C# leaves the order of static initializers between the parts of a
    /// partial class open, so an eager list could read PropsItemTypes while it is still null.
    /// </summary>
    private static ITEMTYPE[] BagShowTypes =>
        field ??= [ITEMTYPE.CHESS_PLAYER_SKIN, ITEMTYPE.SCENE, .. GeneralSettingTypes, .. PropsItemTypes];

    public void InitGotGoods()
    {
        _gotGoods.Clear();
        _gotGoods.UnionWith(ReadIds(AccountProfileKey.GotGoods));
        _isGotGoodsChanged = false;
    }

    public void SaveGotGoods()
    {
        if (_isGotGoodsChanged)
        {
            _isGotGoodsChanged = false;
            AccountProfile.SetProfileString(AccountProfileKey.GotGoods, string.Join(',', _gotGoods));
            AccountProfile.Save();
        }
    }

    /// <summary>Marks an item as seen and takes the "new" mark off this copy.</summary>
    public void AddToGotGoods(uint id, uint insId, bool bSave)
    {
        // Add is false for an id already known, and |= keeps an earlier unsaved change on record.
        _isGotGoodsChanged |= _gotGoods.Add(id);
        // Another copy of the same item keeps its mark, although the id now counts as seen.
        _newGoods.GetValueOrDefault(CfgDataMgr.Instance.GetItemType(id))?.Remove(new GoodsIds(id, insId));
        if (bSave)
        {
            SaveGotGoods();
        }

        NotifyBagNewGoodsChange();
    }

    public void AddToNewGoods(ITEMTYPE tp, uint id, uint insId)
    {
        _newGoods.GetOrAdd(tp).Add(new GoodsIds(id, insId));
        NotifyBagNewGoodsChange();
    }

    public bool IsNewGoods(uint id, uint insId = 0) =>
        GetGoodsData(id, insId) is { } goods && _newGoods.GetValueOrDefault(goods.Type)?.Contains(goods.Ids) == true;

    public int GetNewGoodsCnt(ITEMTYPE tp) => _newGoods.GetValueOrDefault(tp)?.Count ?? 0;

    public int GetAllNewGoodsInBagShow() => BagShowTypes.Sum(GetNewGoodsCnt);

    public void SetNewGoodsToGotGoods(ITEMTYPE tp)
    {
        if (_newGoods.Remove(tp, out HashSet<GoodsIds>? marked) && marked.Count > 0)
        {
            MarkSeen(marked.Select(item => item.Id));
            NotifyBagNewGoodsChange();
        }
    }

    public void SetAllNewGoodsToGotGoods()
    {
        // The ids are read lazily from _newGoods, so the marks may be cleared only after this
        // call.
        MarkSeen(_newGoods.Values.SelectMany(marked => marked).Select(item => item.Id));
        _newGoods.Clear();
        NotifyBagNewGoodsChange();
    }

    public void AddNewGetGoods(ITEMTYPE tp, uint id)
    {
        if (_newGetGoods.GetOrAdd(tp).Add(id))
        {
            NotifyNewGetGoodsChange();
        }
    }

    /// <summary>Leaves out what the bag screen does not list: a cosmetic that cannot be sold, and the copy that the player keeps.</summary>
    public void AddNewGetGoods(GoodsData? gd)
    {
        // A stack of a sellable type needs CanSell alone; a single copy also needs an instance id,
        // so 0 gets no mark and 7 does.
        if (gd != null && (!IsSellItemTypes(gd.Type) || (gd.CanSell && (gd.IsMultiply || gd.InstanceId != 0))))
        {
            AddNewGetGoods(gd.Type, gd.ID);
        }
    }

    public bool IsNewGetGoods(uint id) => _newGetGoods.Values.Any(ids => ids.Contains(id));

    public void RemoveNewGetGoods(uint id)
    {
        // Count goes through every set, whereas Any would stop at the first hit and leave the id
        // in the others.
        if (_newGetGoods.Values.Count(ids => ids.Remove(id)) > 0)
        {
            NotifyNewGetGoodsChange();
        }
    }

    public void RemoveAllNewGetGoods()
    {
        _newGetGoods.Clear();
        NotifyNewGetGoodsChange();
    }

    public int GetNewGetGoodsCnt(ITEMTYPE tp) => _newGetGoods.GetValueOrDefault(tp)?.Count ?? 0;

    public int GetAllNewGetGoodsCnt() => BagShowTypes.Sum(GetNewGetGoodsCnt);

    public int GetAllPropsNewGoodsCnt() => PropsItemTypes.Sum(GetNewGetGoodsCnt);

    public int GeneralSettingRedPointCnt() => GeneralSettingTypes.Sum(GetNewGoodsCnt);

    /// <summary>
    /// An item that is both new and newly received counts twice here.
    /// </summary>
    public int GetHallMainPortraitRedPointCnt() =>
        GetNewGoodsCnt(ITEMTYPE.CHESS_PLAYER_SKIN) + GetNewGoodsCnt(ITEMTYPE.SCENE) + GeneralSettingRedPointCnt() + GetAllNewGetGoodsCnt();

    public void NotifyBagNewGoodsChange() => Guarded.Call(BagNewGoodsChangeDlg);

    public void NotifyNewGetGoodsChange() => Guarded.Call(NewGetGoodsDlg);

    /// <summary>
    /// Text that is no number becomes 0 and is dropped, so "12,,x,7" gives 12 and 7.
    /// </summary>
    private static IEnumerable<uint> ReadIds(string profileKey) => AccountProfile.GetProfileString(profileKey).Split(',')
        .Select(text => uint.TryParse(text, out uint id) ? id : 0)
        .Where(id => id != 0);

    /// <summary>
    /// Leaves _newGoods alone, so callers take the marks off themselves; saving once after the loop
    /// spares a profile write per id.
    /// </summary>
    private void MarkSeen(IEnumerable<uint> ids)
    {
        foreach (uint id in ids)
        {
            _isGotGoodsChanged |= _gotGoods.Add(id);
        }

        SaveGotGoods();
    }
}
