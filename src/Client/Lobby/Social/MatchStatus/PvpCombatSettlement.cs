namespace Vexmoor.Client;

/// <summary>One player's line in the result of a match.</summary>
/// <param name="IsMySelf">The line of the player whose result or history is shown.</param>
/// <param name="Rank">The camp's place; 0 is the first.</param>
public sealed record CampData(uint Camp, uint Rank, WINTYPE WinType, CSDTPvpPlayerStat PlayerStat, bool IsMySelf);

/// <summary>A finished match, as the result and history screens show it.</summary>
public sealed class PvpCombatSettlement
{
    private const uint TwoAgainstTwoRule = 6;

    /// <summary>Camps in the order received, and within a camp its players.</summary>
    public List<CampData> ListCampData { get; } = [];

    /// <summary>None when the player whose result this is did not take part.</summary>
    public CampData? SelfCampData => ListCampData.FindLast(row => row.IsMySelf);

    /// <summary>Each place of a camp in which a computer player is out, once.</summary>
    public List<uint> ListIsRobot =>
        [.. ListCampData.Where(row => row.PlayerStat is { IsRobot: true, IsDeath: true }).Select(row => row.Rank).Distinct()];

    public PVPMODE Mode { get; set; }

    public ulong PvpId { get; set; }

    public bool DailyFirstWin { get; set; }

    /// <summary>The sum of the first win's awards.</summary>
    public int DailyFirstWinAward { get; set; }

    /// <summary>When the match began, in local time; only records of the history have it.</summary>
    public DateTime EndTime { get; set; }

    /// <summary>True for the match just played, false for one of the history.</summary>
    public bool NormalPvpShow { get; set; }

    public string PlayerUserId { get; set; } = "";

    public uint MeleeRule { get; set; }

    public bool TwoVStwo => Mode == PVPMODE.MELEE && MeleeRule == TwoAgainstTwoRule;

    /// <summary>A record of the history. Its lines keep the ratings of that day.</summary>
    public static PvpCombatSettlement CreatData(PvpHistoryData historyPvp, PlayerInfo playerInfo, bool normalPvpShow)
    {
        var record = new PvpCombatSettlement
        {
            EndTime = Util.GetSvrDateTime(historyPvp.CreateTime),
            PvpId = historyPvp.PvpId,
            Mode = historyPvp.Mode,
            MeleeRule = historyPvp.MeleeRule,
            NormalPvpShow = normalPvpShow,
        };
        record.Fill(historyPvp.CampResult?.Camp ?? [], playerInfo.UserId);
        return record;
    }

    /// <summary>When all losers are out the match is over, and the winners' places are final too.</summary>
    internal void Fill(IList<CSDTCampData> camps, string userId)
    {
        bool isOver =
            camps.Where(camp => camp.WinType != WINTYPE.WINTYPE_WIN).SelectMany(camp => camp.PlayerStat).All(stat => stat.IsDeath);
        PlayerUserId = userId;
        if (Mode == PVPMODE.CUSTOM)
        {
            NameDolls(camps);
        }

        ListCampData.Clear();
        foreach (CSDTCampData camp in camps)
        {
            foreach (CSDTPvpPlayerStat stat in camp.PlayerStat)
            {
                stat.IsDeath |= isOver;
                ListCampData.Add(new CampData(camp.Camp, camp.Rank, camp.WinType, stat, stat.Id == userId));
            }
        }
    }

    /// <summary>The dolls of a room go by the names that the match has shown, in the player's language.</summary>
    private static void NameDolls(IEnumerable<CSDTCampData> camps)
    {
        IEnumerable<CSDTPvpPlayerStat> dolls =
            camps.OrderBy(camp => camp.Camp).SelectMany(camp => camp.PlayerStat).Where(stat => stat.IsRobot);
        foreach ((int index, CSDTPvpPlayerStat doll) in dolls.Index())
        {
            doll.UsrName = Localization.GetText("Create_Room_2", index + 1);
        }
    }
}
