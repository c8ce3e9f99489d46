namespace Vexmoor.Client;

/// <summary>A player on the world ranking.</summary>
public sealed record RankData(string UserId, uint Score)
{
    public PlayerInfo PlayerData => PlayerInfoManager.Instance.GetPlayerInfo(UserId)!;
}

/// <summary>The world ranking by rating. Between two fetches the local player's row moves up with the local rating.</summary>
public sealed class RankDataMgr : AccountManager<RankDataMgr>
{
    private const double CacheSeconds = 30;
    private const int UsualTopCount = 50;

    private readonly List<RankData> _rows = [];
    private double? _requestTime;

    /// <summary>An answer has come, or has failed to.</summary>
    public event Action? RankDataUpdateDlg;

    /// <summary>The best first; a row's place is one more than its index.</summary>
    public IReadOnlyList<RankData> Rows => _rows;

    /// <summary>From 1; less for a player without a place.</summary>
    public int SelfRank { get; private set; } = -1;

    /// <summary>The last place that is told as a number.</summary>
    public int RankThreshold { get; private set; } = int.MaxValue;

    /// <summary>How many rows the list can hold.</summary>
    public int TopCount { get; private set; } = UsualTopCount;

    /// <summary>An answer has come since the account's login, so an empty list means that nobody is placed.</summary>
    public bool IsKnown { get; private set; }

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    public override void Clear()
    {
        _rows.Clear();
        _requestTime = null;
        IsKnown = false;
        SelfRank = -1;
        RankThreshold = int.MaxValue;
        TopCount = UsualTopCount;
    }

    /// <summary>False when the list is too young to be asked for again, or the hall is out of reach.</summary>
    public bool ReqGetRankData()
    {
        if (Time.Real - _requestTime <= CacheSeconds || !HallRequest.IsOnline)
        {
            UpdateSelfRankData();
            return false;
        }

        _requestTime = Time.Real;
        HallRequest.Send(new(CSMsgID.REQ_GET_NUM_RANK) { Req = { GetNumRank = new() { Type = RANKTYPE.RANKTYPE_MMR } } },
            then: OnGetRankData);
        return true;
    }

    /// <summary>Replaces the list.</summary>
    public void Store(CSRspGetNumRank ranking)
    {
        IsKnown = true;
        SelfRank = ranking.Rank;
        RankThreshold = (int)Math.Min(ranking.RankThreshold, int.MaxValue);
        TopCount = (int)Math.Min(ranking.RankTopCount, int.MaxValue);
        _rows.Clear();
        foreach (CSDTNumRankItem item in ranking.Items.Where(item => item.Id != "").OrderBy(item => item.Rank))
        {
            var row = new RankData(item.Id, item.Id == Player.UserId ? Player.MMR : item.Number);
            row.PlayerData.MMR = row.Score;
            _rows.Add(row);
        }

        PlayerInfoManager.Instance.HurryProfiles();
        UpdateSelfRankData();
        Guarded.Call(RankDataUpdateDlg);
    }

    private void OnGetRankData(CSTcpMsg? answer)
    {
        if (answer?.Rsp is { ErrCode: RESULT.SUCCESS, GetNumRank: { } ranking })
        {
            Store(ranking);
            return;
        }

        if (answer == null)
        {
            _requestTime = null;
        }

        UIPopupTips.Show(answer == null ? Localization.GetTextSimple("NetworkMsgTimeOut") : answer.Rsp.ErrMsg);
        Guarded.Call(RankDataUpdateDlg);
    }

    // A rating that has fallen leaves the row where it is until the next answer.
    private void UpdateSelfRankData()
    {
        var own = new RankData(Player.UserId, Player.MMR);
        int index = own.Score == 0 || !IsKnown ? -1 : FindOrMakeRoom(own);
        if (index < 0)
        {
            return;
        }

        for (; index > 0 && _rows[index - 1].Score < own.Score; index--)
        {
            _rows[index] = _rows[index - 1];
        }

        _rows[index] = own;
        SelfRank = index + 1;
    }

    /// <summary>Less than 0 when the player does not reach the list.</summary>
    private int FindOrMakeRoom(RankData own)
    {
        int index = _rows.FindIndex(row => row.UserId == own.UserId);
        if (index >= 0)
        {
            return index;
        }

        if (_rows.Count < TopCount)
        {
            _rows.Add(own);
            return _rows.Count - 1;
        }

        return _rows is [.., var last] && last.Score < own.Score ? _rows.Count - 1 : -1;
    }
}
