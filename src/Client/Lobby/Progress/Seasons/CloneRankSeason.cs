namespace Vexmoor.Client;

/// <summary>
/// What the hall shows of a change of season: the best cup and the awards of the season that ended, and the season that begins.
/// A season index of 0 stands for the time between two seasons.
/// </summary>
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

    /// <summary>For an evaluation that has just arrived; it also sets the player's season and rating.</summary>
    public static CloneRankSeason CreatRankSeason(CSRspRankSeasonEval rankSeasonEval)
    {
        Player.MMR = rankSeasonEval.NewInitMMR;
        Player.season.CurRankSeason = rankSeasonEval.NewIndex;
        return new(rankSeasonEval, CupDataMgr.Instance.GetCupDataByScore(rankSeasonEval.OldMaxMMR));
    }

    /// <summary>For a season that begins after a break; it also sets the player's season.</summary>
    public static CloneRankSeason CreatSeasonStart(CSNtfOffSeasonToNewSeason seasonToNewSeason)
    {
        Player.season.CurRankSeason = seasonToNewSeason.Id;
        return new(new CSRspRankSeasonEval { NewIndex = seasonToNewSeason.Id }, oldCup: null);
    }

    /// <summary>For a change that was saved in the account's profile, which keeps no awards: they are looked up in the tables.</summary>
    public static CloneRankSeason CreatSeasonStartByIO(uint oldIndex, uint newIndex, uint oldCup)
    {
        CfgDataMgr.Instance.GetRankSeasonEvalDataBySeason(oldIndex, out List<RankSeasonEvalData> rows);
        IList<Award> awards = rows.FindLast(row => row.Cup <= oldCup)?.EvalAwards ?? [];
        return new(new CSRspRankSeasonEval { OldIndex = oldIndex, NewIndex = newIndex, Awards = { awards } },
            CupDataMgr.Instance.GetCupDataByCupID(oldCup));
    }
}
