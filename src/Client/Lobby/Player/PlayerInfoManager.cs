namespace Vexmoor.Client;

/// <summary>The records of other players. Profiles and statuses that screens ask for are fetched in batches.</summary>
public sealed class PlayerInfoManager : AccountManager<PlayerInfoManager>
{
    private const int RecentPlayers = 200;

    /// <summary>Every such request is answered or given up, and only once.</summary>
    private const HallRequestOptions OnceEach = HallRequestOptions.CanRepeat | HallRequestOptions.InTimeOnly;

    private readonly Dictionary<string, PlayerInfo> _players = [];
    private readonly Queue<PlayerInfo> _recent = [];
    private readonly Batches _profiles = new(CSMsgID.REQ_PLAYERS_BASE_INFO, intervalSeconds: 5);
    private readonly Batches _statuses = new(CSMsgID.REQ_PLAYERS_STATUS_INFO, intervalSeconds: 3);

    public event Action? PlayerBaseInfoUpdateDlg;

    public event Action? OnPlayerStatusChange;

    public override void Initialize() => Scheduler.Instance.AddLoopTask(OnUpdate);

    public override void Uninitialize() => Scheduler.Instance.RemoveTask(OnUpdate);

    public override void Clear()
    {
        _players.Clear();
        _recent.Clear();
        _profiles.Waiting.Clear();
        _statuses.Waiting.Clear();
    }

    /// <summary>Null for an empty id, and for an unknown one without <paramref name="autoCreate"/>.</summary>
    /// <param name="autoRequestInfo">A record that is made now asks for its profile.</param>
    /// <param name="autoStatu">A record that is made now asks for its status.</param>
    public PlayerInfo? GetPlayerInfo(string? userId, bool autoCreate = true, bool autoRequestInfo = true, bool autoStatu = true)
    {
        if (string.IsNullOrEmpty(userId))
        {
            return null;
        }

        if (userId == SelfPlayerInfo.Instance.UserId)
        {
            return SelfPlayerInfo.Instance.PlayerInfo;
        }

        if (_players.TryGetValue(userId, out PlayerInfo? player) || !autoCreate)
        {
            return player;
        }

        player = NewPlayerInfo(userId);
        _players[userId] = player;
        if (autoRequestInfo)
        {
            ReqPlayerBaseInfo(userId);
        }

        if (autoStatu)
        {
            ReqPlayerStatusInfo(userId);
        }

        return player;
    }

    /// <summary>A record that is entered nowhere.</summary>
    public PlayerInfo NewPlayerInfo(string userId) => new() { UserId = userId };

    /// <summary>Remembers the name of somebody met in passing. The oldest of them are forgotten unless their profile is known.</summary>
    public void AddPlayerInfoCache(string? userId, string userName)
    {
        if (GetPlayerInfo(userId, autoRequestInfo: false, autoStatu: false) is not { } player)
        {
            return;
        }

        player.UserName = userName;
        _recent.Enqueue(player);
        if (_recent.Count > RecentPlayers && _recent.Dequeue() is { headIconId: 0 } oldest)
        {
            _players.Remove(oldest.UserId);
        }
    }

    public void ReqPlayerBaseInfo(string? id) => _profiles.Add(id);

    /// <summary>For a text that names the player: waits until the name is known. Without an answer the id has to do.</summary>
    public void WithName(PlayerInfo player, Action<string> then)
    {
        if (player.UserName != "")
        {
            then(player.UserName);
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_PLAYERS_BASE_INFO) { Req = { PlayersBaseInfo = new() { Ids = { player.UserId } } } },
            answer => OnProfiles(answer.PlayersBaseInfo?.Info ?? []),
            _ => then(player.UserName is "" ? player.UserId : player.UserName), OnceEach);
    }

    /// <summary>Runs the callback once it is known anew where these players are, or once it is clear that no answer comes.</summary>
    public void WithStatuses(string[] ids, Action then) =>
        HallRequest.Send(new(CSMsgID.REQ_PLAYERS_STATUS_INFO) { Req = { PlayersStatusInfo = new() { Ids = { ids } } } },
            answer => OnStatuses(answer.PlayersStatusInfo?.Info ?? [], ids), _ => then(), OnceEach);

    /// <summary>For a list that is on the screen: the profiles that wait now are fetched without the pause between batches.</summary>
    public void HurryProfiles() => _profiles.Hurry();

    public void ReqPlayerStatusInfo(string? id) => _statuses.Add(id);

    /// <summary>Fetches the whole profile of a player by id or name.</summary>
    /// <param name="callback">Runs only when the player was found. Without it nobody waits, and nobody is told that no answer came.</param>
    /// <param name="errorTipes">The key of the tip to show when the server knows no such player.</param>
    public void RequestPlayerDetailInfo(string? id, Action<PlayerInfo>? callback, string? errorTipes = null)
    {
        if (string.IsNullOrEmpty(id))
        {
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_PLAYER_DETAIL_INFO) { Req = { PlayerDetailInfo = new() { IdUsrName = id } } },
            then: OnAnswer,
            options: callback == null
                ? HallRequestOptions.NoTimeOut
                : HallRequestOptions.Lock | HallRequestOptions.TimeOutTip | HallRequestOptions.InTimeOnly);

        void OnAnswer(CSTcpMsg? answer)
        {
            if (answer?.Rsp is { ErrCode: RESULT.SUCCESS, PlayerDetailInfo: { Base: not null, Stat: not null } detail }
                && Fill(detail.Base, detail.Stat) is { } player)
            {
                callback?.Invoke(player);
            }
            else if (answer != null && !string.IsNullOrEmpty(errorTipes))
            {
                UIPopupTips.ShowLocalized(errorTipes);
            }
        }
    }

    /// <summary>Null for a profile without an id.</summary>
    public PlayerInfo? FillPlayerBaseInfo(CSDTPlayerBaseInfo data) => Fill(data, stat: null);

    private PlayerInfo? Fill(CSDTPlayerBaseInfo data, CSDTStat? stat)
    {
        if (GetPlayerInfo(data.Id) is not { } player)
        {
            return null;
        }

        player.FillBaseInfo(data);
        if (stat != null)
        {
            player.FillStat(stat);
        }

        _profiles.Waiting.Remove(data.Id);
        player.NotifyChange();
        return player;
    }

    private void OnUpdate()
    {
        if (_profiles.TakeIfDue() is { } profiles)
        {
            AskForProfiles(profiles);
        }

        if (_statuses.TakeIfDue() is { } statuses)
        {
            AskForStatuses(statuses);
        }
    }

    // Profiles are asked for once, whatever the answer; statuses until an answer comes.
    private void AskForProfiles(string[] ids) => HallRequest.Send(
        new(CSMsgID.REQ_PLAYERS_BASE_INFO) { Req = { PlayersBaseInfo = new() { Ids = { ids } } } },
        answer => OnProfiles(answer.PlayersBaseInfo?.Info ?? []), _ => _profiles.Waiting.RemoveAll(ids.Contains));

    private void AskForStatuses(string[] ids) => HallRequest.Send(
        new(CSMsgID.REQ_PLAYERS_STATUS_INFO) { Req = { PlayersStatusInfo = new() { Ids = { ids } } } },
        answer => OnStatuses(answer.PlayersStatusInfo?.Info ?? [], ids));

    private void OnProfiles(IList<CSDTPlayerBaseInfo> profiles)
    {
        foreach (CSDTPlayerBaseInfo profile in profiles)
        {
            FillPlayerBaseInfo(profile);
        }

        if (profiles.Count > 0)
        {
            Guarded.Call(PlayerBaseInfoUpdateDlg);
        }
    }

    private void OnStatuses(IList<CSDTPlayerStatusInfo> statuses, string[] asked)
    {
        _statuses.Waiting.RemoveAll(asked.Contains);
        foreach (CSDTPlayerStatusInfo status in statuses)
        {
            if (GetPlayerInfo(status.Id, autoStatu: false) is { } player)
            {
                bool wasInMatch = player.IsInMatch;
                player.playerStatusInfo = status;
                player.NotifyChange();
                if (wasInMatch && !player.IsInMatch)
                {
                    // The match has changed level and rank.
                    ReqPlayerBaseInfo(player.UserId);
                }
            }
        }

        Guarded.Call(OnPlayerStatusChange);
    }

    /// <summary>The ids that wait for one kind of request, oldest first.</summary>
    private sealed class Batches(CSMsgID request, double intervalSeconds)
    {
        private const int BatchSize = 20;

        private double _nextTime = double.NegativeInfinity;
        private int _hurriedBatches;

        public List<string> Waiting { get; } = [];

        public void Add(string? id)
        {
            if (string.IsNullOrEmpty(id) || id.StartsWith("AI_", StringComparison.Ordinal) || id == SelfPlayerInfo.Instance.UserId)
            {
                return;
            }

            if (!Waiting.Contains(id))
            {
                Waiting.Add(id);
            }
        }

        public void Hurry() => _hurriedBatches = (Waiting.Count + BatchSize - 1) / BatchSize;

        /// <summary>The next batch, or null. Its ids go on waiting until the caller removes them.</summary>
        public string[]? TakeIfDue()
        {
            bool isDue = _hurriedBatches > 0 || Time.Real > _nextTime;
            if (Waiting.Count == 0 || !isDue || !HallRequest.IsOnline || HallRequest.IsAwaited(request))
            {
                return null;
            }

            _hurriedBatches = Math.Max(0, _hurriedBatches - 1);
            _nextTime = Time.Real + intervalSeconds;
            return [.. Waiting.Take(BatchSize)];
        }
    }
}
