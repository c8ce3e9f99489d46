namespace Vexmoor.Client;

// A player's past matches, whose records lie on the content servers.
public sealed partial class PvpStatusManager
{
    private const int HistoryTries = 3;

    private readonly List<PvpCombatSettlement> _history = [];
    private string _historyOwner = "";
    private int _historyNumber;

    /// <summary>
    /// Raises <see cref="OnPvpDataDlg"/> for each record that comes, for cached ones inside this call. Another player's records
    /// go first, and those that are still on their way are dropped.
    /// </summary>
    public void LoadPvpCombatSettlement(PlayerInfo playerInfo)
    {
        if (playerInfo.UserId != _historyOwner)
        {
            ClearHistoryPvp();
            _historyOwner = playerInfo.UserId;
        }

        foreach (string path in playerInfo.historyPvp.Values.ToArray())
        {
            LoadRecord(path, playerInfo);
        }
    }

    /// <summary>The newest first, and as many as the player may see.</summary>
    public List<PvpCombatSettlement> GetHistoryPvpData() =>
        [.. _history.OrderByDescending(record => record.PvpId)
            .Take((int)Self.playerProperty.GetProperty(PropertyType.PROPERTY_MAXPVPCOMBAT))];

    public void ClearHistoryPvp()
    {
        _history.Clear();
        _historyNumber++;
    }

    public void AddToHistory(PvpHistoryData file, PlayerInfo owner)
    {
        _history.RemoveAll(record => record.PvpId == file.PvpId);
        if (PvpCombatSettlement.CreatData(file, owner, normalPvpShow: false) is { SelfCampData: not null } record)
        {
            _history.Add(record);
        }

        Guarded.Call(OnPvpDataDlg);
    }

    private void LoadRecord(string path, PlayerInfo owner)
    {
        int number = _historyNumber;
        CdnPbData<PvpHistoryData>.ReqFileData(CdnConfig.ZoneCdns, path, file =>
        {
            // A match that went on when the player was out has another file once it is over.
            if (file != null && number == _historyNumber && owner.historyPvp.Values.Contains(path))
            {
                AddToHistory(file, owner);
            }
        }, inCache: true, HistoryTries);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_NEW_PVP_HISTORY)]
    private void OnNtfPvpHistory(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpHistory is { } news)
        {
            Self.PlayerInfo.historyPvp[news.PvpId] = news.Path;
            if (_historyOwner == Self.UserId && _history.Exists(record => record.PvpId == news.PvpId))
            {
                LoadRecord(news.Path, Self.PlayerInfo);
            }
        }
    }
}
