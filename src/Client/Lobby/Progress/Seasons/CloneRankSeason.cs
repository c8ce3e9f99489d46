namespace Vexmoor.Client;

/// <summary>A change of season. In its evaluation a season of 0 stands for an off season.</summary>
public sealed class CloneRankSeason
{
    private CloneRankSeason(CSRspRankSeasonEval evaluation, CupData? oldCup)
    {
        RankSeasonEval = evaluation;
        OldCupData = oldCup;
        SeasonData = CfgDataMgr.Instance.GetSeasonInfoByID(evaluation.NewIndex);
        NewCupData = CupDataMgr.Instance.GetCupDataByScore(Player.MMR)!;
        GoodsData = SeasonArchivesData.PrizeOf(SeasonData);
    }

    public CSRspRankSeasonEval RankSeasonEval { get; }

    /// <summary>The season that begins.</summary>
    public SeasonData SeasonData { get; }

    public CupData NewCupData { get; }

    /// <summary>The best cup of the season that ended; none when none ended.</summary>
    public CupData? OldCupData { get; }

    /// <summary>The prize of the season that begins.</summary>
    public GoodsData? GoodsData { get; }

    private static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    /// <summary>Also gives the player the new season and rating.</summary>
    public static CloneRankSeason CreatRankSeason(CSRspRankSeasonEval rankSeasonEval)
    {
        Player.MMR = rankSeasonEval.NewInitMMR;
        Player.season.CurRankSeason = rankSeasonEval.NewIndex;
        return new(rankSeasonEval, CupDataMgr.Instance.GetCupDataByScore(rankSeasonEval.OldMaxMMR));
    }

    /// <summary>Also gives the player the new season.</summary>
    public static CloneRankSeason CreatSeasonStart(CSNtfOffSeasonToNewSeason seasonToNewSeason)
    {
        Player.season.CurRankSeason = seasonToNewSeason.Id;
        return new(new CSRspRankSeasonEval { NewIndex = seasonToNewSeason.Id }, oldCup: null);
    }

    /// <summary>From the account's profile. The awards that the season has brought are those of the tables.</summary>
    public static CloneRankSeason CreatSeasonStartByIO(uint oldIndex, uint newIndex, uint oldCup)
    {
        CfgDataMgr.Instance.GetRankSeasonEvalDataBySeason(oldIndex, out List<RankSeasonEvalData> rows);
        IList<Award> awards = rows.FindLast(row => row.Cup <= oldCup)?.EvalAwards ?? [];
        return new(new CSRspRankSeasonEval { OldIndex = oldIndex, NewIndex = newIndex, Awards = { awards } },
            CupDataMgr.Instance.GetCupDataByCupID(oldCup));
    }
}
