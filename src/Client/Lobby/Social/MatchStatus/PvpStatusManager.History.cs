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

        int number = _historyNumber;
        foreach (string path in playerInfo.historyPvp.Values.ToArray())
        {
            CdnPbData<PvpHistoryData>.ReqFileData(CdnConfig.ZoneCdns, path, file =>
            {
                if (file != null && number == _historyNumber)
                {
                    AddToHistory(file, playerInfo);
                }
            }, inCache: true, HistoryTries);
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
        if (_history.Exists(record => record.PvpId == file.PvpId))
        {
            return;
        }

        if (PvpCombatSettlement.CreatData(file, owner, normalPvpShow: false) is { SelfCampData: not null } record)
        {
            _history.Add(record);
        }

        Guarded.Call(OnPvpDataDlg);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_NEW_PVP_HISTORY)]
    private void OnNtfPvpHistory(CSTcpMsg msg)
    {
        if (msg.Ntf.PvpHistory is { } news)
        {
            Self.PlayerInfo.historyPvp[news.PvpId] = news.Path;
        }
    }
}
