namespace Vexmoor.Client;

// The client's copy of what is in use (a list for each type or avatar) and what is shown (one item of each type).
public sealed partial class BagDataMgr
{
    private readonly Dictionary<ITEMTYPE, List<GoodsIds>> _mutiUsingDic = [];
    private readonly Dictionary<ITEMTYPE, GoodsIds> _showGoodsDic = [];
    private readonly List<GoodsDataChessPlayer> _chessPlayers = [];
    private uint _curChessPlayer;

    /// <summary>With the item or avatar concerned, or null for a change of a whole list.</summary>
    public event Action<GoodsData?>? GoodsUsingDlg;

    public event Action? GoodsShowDataChgDlg;

    /// <summary>When the type's list is full, its oldest item makes room.</summary>
    public void SetGoodsUsing(ITEMTYPE tp, uint id, uint insId)
    {
        var item = new GoodsIds(id, insId);
        List<GoodsIds> inUse = _mutiUsingDic.GetOrAdd(tp);
        if (inUse.Contains(item))
        {
            return;
        }

        if (inUse.Count > 0 && inUse.Count >= CfgDataMgr.GetGoodsCfgData(tp)?.MaxSetCount)
        {
            inUse.RemoveAt(0);
        }

        inUse.Add(item);
        NotifyGoodsUsing(null);
    }

    public void SetGoodsUsing(GoodsData? gd)
    {
        if (gd != null)
        {
            SetGoodsUsing(gd.Type, gd.ID, gd.InstanceId);
        }
    }

    public void SetGoodsUsing(uint id, uint insId) => SetGoodsUsing(GetGoodsData(id, insId));

    /// <summary>Takes an item out of use and out of show.</summary>
    public void SetGoodsFree(GoodsData? gd)
    {
        if (gd == null)
        {
            return;
        }

        _mutiUsingDic.GetValueOrDefault(gd.Type)?.Remove(gd.Ids);
        if (GetGoodsShowing(gd.Type)?.Id != gd.ID)
        {
            return;
        }

        _showGoodsDic.Remove(gd.Type);
        if (gd.Type == ITEMTYPE.HEAD_PIC_FRAME)
        {
            ShowOnPlayer(gd.Type, 0);
        }

        NotifyGoodsShowDataChange();
    }

    public void SetGoodsFree(uint id, uint insId) => SetGoodsFree(GetGoodsData(id, insId));

    /// <summary>The bag's own list, oldest first. Reading it drops what is no longer owned or has expired.</summary>
    public IReadOnlyList<GoodsIds> GetUsingGoodsIds(ITEMTYPE tp)
    {
        List<GoodsIds> inUse = _mutiUsingDic.GetOrAdd(tp);
        inUse.RemoveAll(item => GetGoodsData(item) is not { IsValid: true });
        return inUse;
    }

    public int GetUsingGoodsCnt(ITEMTYPE tp) => GetUsingGoodsIds(tp).Count;

    public bool IsGoodsUsing(uint id, uint insId = 0)
    {
        ITEMTYPE type = CfgDataMgr.Instance.GetItemType(id);
        return IsChessPlayerOwn(type)
            ? GetChessPlayer(CfgDataMgr.Instance.GetGoodsParentId(id))?.IsGoodsUsing(id, insId) == true
            : _mutiUsingDic.GetValueOrDefault(type)?.Contains(new GoodsIds(id, insId)) == true;
    }

    public bool CheckGoodsCanEquip(ITEMTYPE tp, uint id, uint insId, bool bShowTips) =>
        Tell(CountInUse(tp, id, insId) is { } count && GoodsCtrlCheck.CheckCanEquip(tp, count), bShowTips, "Bag_26", tp);

    public bool CheckGoodsCanUnequip(ITEMTYPE tp, uint id, uint insId, bool bShowTips) =>
        Tell(CountInUse(tp, id, insId) is { } count && GoodsCtrlCheck.CheckCanCancelEquip(tp, count), bShowTips, "Bag_27", tp);

    public void SetGoodsShowing(ITEMTYPE tp, uint id, uint insId)
    {
        var item = new GoodsIds(id, insId);
        if (GetGoodsShowing(tp) == item && tp != ITEMTYPE.CHESS_PLAYER_SKIN)
        {
            return;
        }

        _showGoodsDic[tp] = item;
        ShowOnPlayer(tp, id);
        NotifyGoodsShowDataChange();
    }

    public void SetGoodsShowing(GoodsData? gd)
    {
        if (gd != null)
        {
            SetGoodsShowing(gd.Type, gd.ID, gd.InstanceId);
        }
    }

    public void SetGoodsShowing(uint id, uint insId) => SetGoodsShowing(GetGoodsData(id, insId));

    public GoodsIds? GetGoodsShowing(ITEMTYPE tp) => _showGoodsDic.TryGetValue(tp, out GoodsIds item) ? item : null;

    public GoodsData? GetShowGoodsData(ITEMTYPE tp) => GetGoodsData(GetGoodsShowing(tp));

    /// <summary>What a page of that type opens on: the shown item, or else the one in use with the lowest id.</summary>
    public GoodsData? GetDefaultShowGoodsData(ITEMTYPE tp) => GetGoodsData(GetGoodsShowing(tp) ?? LowestInUse(tp));

    public GoodsDataChessPlayer? GetChessPlayer(uint id) => _chessPlayers.Find(avatar => avatar.ID == id);

    public GoodsDataChessPlayer? GetUsingChessPlayer() => GetChessPlayer(_curChessPlayer);

    public bool IsUsingChessPlayer(uint id) => id == _curChessPlayer;

    /// <param name="bMust">Only the avatars that can be used.</param>
    public List<GoodsDataChessPlayer> GetChessPlayerShowDatas(bool bMust) => _chessPlayers.FindAll(avatar => !bMust || avatar.IsCanUsing);

    /// <summary>The owned items of a type that belong to one avatar.</summary>
    public List<GoodsData> GetChessPlayerDecorate(uint id, ITEMTYPE tp) => [.. GetGoodsDatas(tp).Where(goods => goods.ParentId == id)];

    /// <summary>Items of this type are in use on their avatar, not in the bag's own lists.</summary>
    public bool IsChessPlayerOwn(ITEMTYPE tp) => tp
        is ITEMTYPE.CHESS_PLAYER_SKIN or ITEMTYPE.CHESS_PLAYER_ACTION or ITEMTYPE.CHESS_PLAYER_PICTURE or ITEMTYPE.CHESS_PLAYER_VOICE;

    /// <param name="bMust">Only the boards that are owned.</param>
    public List<GoodsData> GetSceneShowDatas(bool bMust) =>
        (GoodsData.Create(ITEMTYPE.SCENE, onlyOne: false) ?? []).FindAll(board => !bMust || GetGoodsCount(board.ID) > 0);

    public void NotifyGoodsUsing(GoodsData? gd) => Guarded.Call(GoodsUsingDlg, gd);

    public void NotifyGoodsShowDataChange() => Guarded.Call(GoodsShowDataChgDlg);

    private static string TypeName(ITEMTYPE type) => Localization.GetText($"ItemType_{(int)type}");

    private static bool Tell(bool isAllowed, bool showTips, string refusalKey, ITEMTYPE type)
    {
        if (!isAllowed && showTips)
        {
            UIPopupTips.Show(Localization.GetText(refusalKey, TypeName(type)));
        }

        return isAllowed;
    }

    // The player's public record follows what the bag shows. A skin is shown by its avatar, which need not be the one in use.
    private void ShowOnPlayer(ITEMTYPE type, uint id)
    {
        if (type == ITEMTYPE.CHESS_PLAYER_SKIN && GetChessPlayer(CfgDataMgr.Instance.GetGoodsParentId(id)) is { } avatar)
        {
            avatar.UpdateShow(new CSDTChessPlayer { Id = avatar.ID, Skin = id });
            if (!avatar.IsUsing)
            {
                return;
            }
        }

        Player.SetShowItem(type, id);
        if (type is ITEMTYPE.SCENE or ITEMTYPE.HEAD_PIC or ITEMTYPE.HEAD_PIC_FRAME)
        {
            Player.NotifyChange();
        }
    }

    private int? CountInUse(ITEMTYPE type, uint id, uint instanceId)
    {
        if (!IsChessPlayerOwn(type))
        {
            return GetUsingGoodsCnt(type);
        }

        return GetGoodsData(id, instanceId) is { } goods ? GetChessPlayer(goods.ParentId)?.GetUsingGoodsCnt(type) : null;
    }

    private GoodsIds? LowestInUse(ITEMTYPE type) => GetUsingGoodsIds(type) is { Count: > 0 } inUse ? inUse.MinBy(item => item.Id) : null;

    private void FillAvatars(CSRspLogin login)
    {
        _chessPlayers.AddRange(GoodsDataChessPlayer.Create(CfgDataMgr.Instance.GetAllChessPlayerBaseDatas()));
        foreach (CSDTChessPlayer record in login.ChessPlayers)
        {
            GoodsDataChessPlayer? avatar = GetChessPlayer(record.Id);
            avatar?.UpdateShow(record);
            avatar?.UpdateSetting(record);
        }

        _curChessPlayer = login.Base.ChessPlayer;
    }

    private void FillItemsInUse(CSRspLogin login)
    {
        foreach (CSDTCommonRandList inUse in login.CommonRandList)
        {
            foreach (uint id in inUse.List)
            {
                SetGoodsUsing(inUse.Type, id, 0);
            }
        }

        CSDTBase shown = login.Base;
        foreach (uint id in (uint[])[.. shown.CurShowItems.Values, shown.HeadPic, shown.Scene, shown.DamageEffect, shown.ChatBubble])
        {
            SetGoodsShowing(id, 0);
        }
    }
}
