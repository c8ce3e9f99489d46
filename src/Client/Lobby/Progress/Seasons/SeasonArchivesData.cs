namespace Vexmoor.Client;

public sealed record SeasonTaskData(string Title, uint Value, uint Target)
{
    public bool IsDone => Value >= Target;
}

/// <summary>The local player's season in one mode, as the season screen and the archives show it.</summary>
/// <param name="MaxMMR">The season's best rating; 0 for a mode without rating.</param>
public sealed record SeasonArchivesData(uint Id, PVPMODE Type, uint MaxMMR, CSDTRankSeasonData RankSeasonData)
{
    /// <summary>An empty row when the table lacks the season.</summary>
    public SeasonData SeasonData => CfgDataMgr.Instance.GetSeasonInfoByID(Id);

    public GoodsData? GoodsData => PrizeOf(SeasonData);

    public CupData MaxCupData => CupDataMgr.Instance.GetCupDataByScore(MaxMMR)!;

    /// <summary>The cup that the season's first task asks for.</summary>
    public CupData TaskCupData => CupDataMgr.Instance.GetCupDataByCupID(SeasonData.Cup)!;

    /// <summary>The first and the last day.</summary>
    public string TimeValue => CfgDataMgr.Instance.GetSeasonTimeDate(Id, Player.ServerRefreshTime);

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    public static SeasonArchivesData Creat(CSDTRankSeasonData rankSeasonData, uint id, PVPMODE type)
    {
        uint best = Player.GetRankSeasonInfoByID(id) is { MaxMMR: > 0 } season ? season.MaxMMR : Player.MMR;
        return new(id, type, type == PVPMODE.VEXMOOR_RANK ? best : 0, rankSeasonData);
    }

    public static SeasonArchivesData OfCurrentSeason()
    {
        uint id = Player.season.CurRankSeason;
        return Creat(Player.GetRankSeasonDataByTypeByID(id, PVPMODE.VEXMOOR_RANK, creatSeasonData: true)!, id, PVPMODE.VEXMOOR_RANK);
    }

    internal static GoodsData? PrizeOf(SeasonData season) =>
        season.Awards is [var first, ..] ? GoodsData.Create(first.Id, (int)first.Count) : null;
}
