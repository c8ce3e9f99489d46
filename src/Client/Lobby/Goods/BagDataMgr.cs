namespace Vexmoor.Client;

/// <summary>
/// Everything that the player owns. A login fills it; after that it changes only by the awards and costs that the server's messages
/// name. It stays readable after a logout, for the screens that are still closing.
/// </summary>
[AutoCreateSingleton]
public sealed partial class BagDataMgr : Singleton<BagDataMgr>
{
    private readonly Dictionary<GoodsIds, GoodsData> _goodsDatas = [];
    private readonly Dictionary<ITEMTYPE, List<GoodsData>> _goodsDic = [];
    private HashSet<ITEMTYPE> _updateSet = [];
    private HashSet<ITEMTYPE> _reportedSet = [];

    /// <summary>After a login, and after every answer or notice that changed the bag or the shop's offers.</summary>
    public event Action? DataChangeDlg;

    /// <summary>After a login has refilled the bag. The pass, switches and counters are still the old ones then.</summary>
    public event Action? LoginDlg;

    /// <summary>Once a frame for each type that changed.</summary>
    public event Action<ITEMTYPE>? GoodsUpdateDlg;

    public event Action<GoodsData?>? GoodsSelectedDlg;

    /// <summary>Every entry, in no fixed order.</summary>
    public IReadOnlyCollection<GoodsData> AllGoods => _goodsDatas.Values;

    public GoodsData? CurSelectedGoods { get; set; }

    /// <summary>Added to the candy counter, so that it lags behind the bag while an award flies to it.</summary>
    public int CandyShowBias { get; set => SetBias(ref field, value, ITEMTYPE.MONEY); }

    /// <inheritdoc cref="CandyShowBias"/>
    public int DonutsShowBias { get; set => SetBias(ref field, value, ITEMTYPE.DIAMOND); }

    public int CandyShowValue => CandyShowBias + GetGoodsCountByType(ITEMTYPE.MONEY);

    public int DonutsShowValue => DonutsShowBias + GetGoodsCountByType(ITEMTYPE.DIAMOND);

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    public override void Initialize()
    {
        Scheduler.Instance.AddLoopTask(Update);
        HallConnector.Instance.Network.RegisterMsgCallback(this);
    }

    public override void Uninitialize()
    {
        HallConnector.Instance.Network.UnregisterMsgCallback(this);
        Scheduler.Instance.RemoveTask(Update);
    }

    public void InitByLogin(CSRspLogin? login)
    {
        ClearData();
        InitGotGoods();
        if (login != null)
        {
            FillAvatars(login);
            foreach (CSDTItem item in login.Items)
            {
                AddGoods(item);
            }

            MarkSeen(login.Items.Select(item => item.Id));
            FillItemsInUse(login);
        }

        LoadExpTimeoutNeedShowDatas();
        NotifyBagNewGoodsChange();
        NotifyDataChange();
        Guarded.Call(LoginDlg);
    }

    public void ClearData()
    {
        foreach (ITEMTYPE type in _goodsDic.Keys)
        {
            SetGoodsDataChange(type);
        }

        _goodsDatas.Clear();
        _goodsDic.Clear();
        _newGoods.Clear();
        _mutiUsingDic.Clear();
        _showGoodsDic.Clear();
        _chessPlayers.Clear();
        _expGoodsDatas.Clear();
        _expRemoveList.Clear();
    }

    /// <summary>Drops what a login does not replace and another account must not inherit.</summary>
    public void ForgetAccount()
    {
        RemoveAllNewGetGoods();
        _queueSettingGoods.Clear();
        Scheduler.Instance.StopCoroutine(ref _tipsRoutine);
        ForgetShops();
        CurSelectedGoods = null;
        CandyShowBias = 0;
        DonutsShowBias = 0;
    }

    public GoodsData? GetGoodsData(uint id, uint instanceId = 0) => GetGoodsData(new GoodsIds(id, instanceId));

    public GoodsData? GetGoodsData(GoodsIds? gid) => gid is { } ids ? _goodsDatas.GetValueOrDefault(ids) : null;

    public int GetGoodsCount(uint id, uint instanceId = 0) => GetGoodsData(id, instanceId)?.Count ?? 0;

    /// <summary>The bag's own list, in order of arrival.</summary>
    /// <param name="bSort">Sorts it by item id first; copies of one item keep their order.</param>
    public IReadOnlyList<GoodsData> GetGoodsDatas(ITEMTYPE tp, bool bSort = false)
    {
        if (!_goodsDic.TryGetValue(tp, out List<GoodsData>? goods))
        {
            return [];
        }

        return bSort ? _goodsDic[tp] = [.. goods.OrderBy(entry => entry.ID)] : goods;
    }

    public int GetGoodsCountByType(ITEMTYPE type)
    {
        IReadOnlyList<GoodsData> goods = GetGoodsDatas(type);
        int sum = 0;
        for (int i = 0; i < goods.Count; i++)
        {
            sum += Math.Max(goods[i].Count, 0);
        }

        return sum;
    }

    /// <summary>Books an award and returns the new count. It makes a lent item permanent.</summary>
    public int AddGoods(Award? awd)
    {
        if (awd == null || FindOrAdd(awd.Id, (uint)awd.InstanceId) is not { } goods)
        {
            return 0;
        }

        if (goods.ExpireTime != 0)
        {
            // The loan becomes the awarded copy; it does not count beside it.
            goods.ExpireTime = 0;
            goods.Count = 0;
            RemoveGoodsFromExp(goods);
        }

        goods.Update(awd);
        AddNewGetGoods(goods);
        SetGoodsDataChange(goods.Type);
        if (!_gotGoods.Contains(goods.ID))
        {
            AddToNewGoods(goods.Type, goods.ID, goods.InstanceId);
            UseIfThereIsRoom(goods);
        }

        return goods.Count;
    }

    /// <summary>Takes count and expiry from the server's record, without marking the item as new.</summary>
    public int AddGoods(CSDTItem? item)
    {
        if (item == null || FindOrAdd(item.Id, (uint)item.InstanceId) is not { } goods)
        {
            return 0;
        }

        goods.Update(item);
        RemoveGoodsFromExp(goods);
        if (goods.ExpireTime != 0)
        {
            AddGoodsToExp(goods);
        }

        SetGoodsDataChange(goods.Type);
        return goods.Count;
    }

    /// <summary>Adds a signed amount and returns the new count.</summary>
    public int AddGoods(uint id, uint instanceId, int cnt)
    {
        if ((cnt > 0 ? FindOrAdd(id, instanceId) : GetGoodsData(id, instanceId)) is not { } goods)
        {
            return 0;
        }

        goods.Count += cnt;
        if (goods.Count < 1)
        {
            RemoveGoods(goods);
        }

        SetGoodsDataChange(goods.Type);
        return goods.Count;
    }

    public int ConsumeGoods(Consume? cos) => cos == null ? 0 : AddGoods(cos.Id, (uint)cos.InstanceId, -(int)cos.Count);

    /// <summary>Enters an item that the bag does not hold yet.</summary>
    public void AddGoods(GoodsData gd)
    {
        _goodsDatas.Add(gd.Ids, gd);
        _goodsDic.GetOrAdd(gd.Type).Add(gd);
        if (gd.Type == ITEMTYPE.CHESS_PLAYER_SKIN)
        {
            GetChessPlayer(gd.ParentId)?.SetGoodsUsing(gd);
        }
    }

    public void RemoveGoods(GoodsData? gd)
    {
        if (gd == null || !_goodsDatas.Remove(gd.Ids, out GoodsData? goods))
        {
            return;
        }

        _goodsDic[goods.Type].Remove(goods);
        RemoveGoodsFromExp(goods);
        if (goods.Type == ITEMTYPE.CHESS_PLAYER_SKIN)
        {
            GetChessPlayer(goods.ParentId)?.SetGoodsFree(goods);
        }

        AddToGotGoods(goods.ID, goods.InstanceId, bSave: true);
        SetGoodsDataChange(goods.Type);
    }

    public void RemoveGoods(uint id, uint insId) => RemoveGoods(GetGoodsData(id, insId));

    public void NotifySelectGoods(GoodsData? data)
    {
        CurSelectedGoods = data;
        Guarded.Call(GoodsSelectedDlg, data);
    }

    public void NotifyDataChange() => Guarded.Call(DataChangeDlg);

    public void SetGoodsDataChange(ITEMTYPE tp) => _updateSet.Add(tp);

    private void Update()
    {
        // Listeners may mark types again, by setting a bias; those are reported in the next frame.
        (_reportedSet, _updateSet) = (_updateSet, _reportedSet);
        foreach (ITEMTYPE type in _reportedSet)
        {
            Guarded.Call(GoodsUpdateDlg, type);
        }

        _reportedSet.Clear();
        if (HallRequest.IsOnline)
        {
            CheckSettingQueue();
            CheckExpGoods();
        }
    }

    private GoodsData? FindOrAdd(uint id, uint instanceId)
    {
        if (GetGoodsData(id, instanceId) is { } owned)
        {
            return owned;
        }

        var goods = GoodsData.Create(id, 0);
        if (goods != null)
        {
            goods.InstanceId = instanceId;
            AddGoods(goods);
        }

        return goods;
    }

    private void SetBias(ref int bias, int value, ITEMTYPE currency)
    {
        if (bias != value)
        {
            bias = value;
            SetGoodsDataChange(currency);
        }
    }
}
