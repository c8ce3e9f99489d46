/*
 * Watches lent items and takes them out of use once they are no longer valid. CheckExpGoods limits
 * its own rate and drives the rest: TakeExpiredOutOfUse moves expired items from _expGoodsDatas to
 * _expRemoveList, notes them in _expTimeoutNeedShow and has CheckExpExpiredGoods find
 * replacements, then the server is asked for the removal. The noted ids are saved in the account
 * profile until GetExpTimeoutNeedShowDatas hands them out.
 */
namespace Vexmoor.Client;

// Lent items: noticing that they ran out, replacing them where they were worn, and telling the player once.
public sealed partial class BagDataMgr
{
    private const double ExpiryCheckSeconds = 0.5;
    private const double RemovalRetrySeconds = 10;

    private readonly List<GoodsData> _expGoodsDatas = [];
    private readonly HashSet<uint> _expTimeoutNeedShow = [];

    // Expired items whose removal the server has not confirmed yet.
    private readonly List<uint> _expRemoveList = [];
    private double _nextExpiryCheck;
    private double _nextRemoval;

    public event Action? ExpGoodsExpiredDlg;

    public void AddGoodsToExp(GoodsData gd)
    {
        if (!_expGoodsDatas.Contains(gd))
        {
            _expGoodsDatas.Add(gd);
        }
    }

    public void RemoveGoodsFromExp(GoodsData gd)
    {
        _expGoodsDatas.Remove(gd);
        _expRemoveList.Remove(gd.ID);
    }

    /// <summary>Expired items stay in the bag, not valid, until the server has removed them.</summary>
    public void CheckExpGoods()
    {
        if (Time.Real < _nextExpiryCheck)
        {
            return;
        }

        _nextExpiryCheck = Time.Real + ExpiryCheckSeconds;
        bool anyExpired = TakeExpiredOutOfUse();
        // A new expiry is sent at once, along with all that is still unconfirmed. An item that
        // expires at second 100 and gets no confirmation is asked for again from second 110.
        if (_expRemoveList.Count > 0 && (anyExpired || Time.Real >= _nextRemoval))
        {
            _nextRemoval = Time.Real + RemovalRetrySeconds;
            ReqRemoveExpiredGoods(_expRemoveList);
        }

        if (anyExpired)
        {
            NotifyDataChange();
            NotifyExpGoodsExpired();
        }
    }

    /// <summary>Puts another item in the place of an expired one. The server chooses by the same rule.</summary>
    public void CheckExpExpiredGoods(GoodsData data)
    {
        ITEMTYPE type = data.Type;
        if (type == ITEMTYPE.CHESS_PLAYER_SKIN)
        {
            ReplaceExpiredSkin(data);
            return;
        }

        // Read before the replacement, since both steps below depend on it.
        bool wasShown = GetGoodsShowing(type)?.Id == data.ID;
        if (GetUsingGoodsCnt(type) == 0 && (wasShown || CfgDataMgr.GetGoodsCfgData(type)?.MinSetCount > 0))
        {
            SetGoodsUsing(GetGoodsDatas(type, bSort: true).FirstOrDefault(goods => goods.IsValid));
        }

        if (wasShown)
        {
            // Comes after SetGoodsUsing, so that the replacement can count among the items in use.
            SetGoodsShowing(GetGoodsData(LowestInUse(type)));
        }
    }

    public void LoadExpTimeoutNeedShowDatas()
    {
        _expTimeoutNeedShow.Clear();
        // Needs the bag to be filled already: an id that is found there is left out.
        _expTimeoutNeedShow.UnionWith(ReadIds(AccountProfileKey.ExpiredGoods).Where(id => GetGoodsData(id) == null));
    }

    public void AddToExpTimeoutNeedShow(params IEnumerable<uint> ids)
    {
        int before = _expTimeoutNeedShow.Count;
        _expTimeoutNeedShow.UnionWith(ids);
        // A set that has not grown holds no new id, so the profile need not be written.
        if (_expTimeoutNeedShow.Count > before)
        {
            SaveExpTimeoutNeedShowDatas();
        }
    }

    public void SaveExpTimeoutNeedShowDatas()
    {
        AccountProfile.SetProfileString(AccountProfileKey.ExpiredGoods, string.Concat(_expTimeoutNeedShow.Select(id => $"{id},")));
        AccountProfile.Save();
    }

    /// <summary>The items that expired since the last call and are not owned again.</summary>
    public List<GoodsData> GetExpTimeoutNeedShowDatas()
    {
        // Built as a list before the clearing below; a lazy query would come out empty. Ids of
        // items still in the bag are skipped yet cleared too, and OnExpiredRemoved adds them
        // again.
        List<GoodsData> expired =
            [.. _expTimeoutNeedShow.Where(id => GetGoodsData(id) == null).Select(id => GoodsData.Create(id, 0)).OfType<GoodsData>()];
        if (_expTimeoutNeedShow.Count > 0)
        {
            _expTimeoutNeedShow.Clear();
            SaveExpTimeoutNeedShowDatas();
        }

        return expired;
    }

    public void NotifyExpGoodsExpired() => Guarded.Call(ExpGoodsExpiredDlg);

    private bool TakeExpiredOutOfUse()
    {
        bool anyExpired = false;
        // Backwards, as RemoveAt shifts the later entries.
        for (int i = _expGoodsDatas.Count - 1; i >= 0; i--)
        {
            GoodsData goods = _expGoodsDatas[i];
            if (!goods.IsValid)
            {
                anyExpired = true;
                _expGoodsDatas.RemoveAt(i);
                _expRemoveList.Add(goods.ID);
                AddToExpTimeoutNeedShow(goods.ID);
                CheckExpExpiredGoods(goods);
            }
        }

        return anyExpired;
    }

    private void ReplaceExpiredSkin(GoodsData skin)
    {
        if (GetChessPlayer(skin.ParentId) is not { } avatar)
        {
            return;
        }

        // The skin is replaced first, because next.CurrentSkinId is read below and may belong to
        // this avatar.
        if (avatar.CurrentSkinId == skin.ID)
        {
            avatar.RandomOneSkinId(bSmallId: true);
        }

        if (!avatar.IsUsing)
        {
            return;
        }

        // Keeps the avatar if it can still be used, else takes the candidate with the lowest ID.
        // With no candidate nothing changes.
        if ((avatar.IsCanUsing ? avatar : GetChessPlayerShowDatas(bMust: true).MinBy(other => other.ID)) is { } next)
        {
            _curChessPlayer = next.ID;
            Player.ChessPlayerSkin = next.CurrentSkinId;
        }
    }
}
