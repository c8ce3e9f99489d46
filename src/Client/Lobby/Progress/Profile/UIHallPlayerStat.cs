/*
 * Shows ranked and classic figures side by side for the chosen tab. InitUI takes the player and
 * ShowBtn the tab, and both lead to GetSeasonData, which either returns the current season's
 * record or adds up all seasons into a new one. The chosen tab is kept when another player is
 * shown.
 */
namespace Vexmoor.Client;

/// <summary>
/// The values serve as button indexes: ShowBtn casts between the two, so their order must match the
/// buttons in Tabs.
/// </summary>
public enum PlayerStatTab
{
    CurrentSeason,
    AllSeason,
}

/// <summary>A profile's figures of the ranked and the classic matches, for this season or for all.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHallPlayerStat", true)]
public sealed class UIHallPlayerStat : UIAttach
{
    public TabButtonGroup Tabs = null!;
    public SeasonFigures Ranked = null!;
    public SeasonFigures Classic = null!;

    private PlayerInfo _player = new();
    private PlayerStatTab _tab;

    public override uint param => AttachTab.PlayerStat;

    /// <summary>Matches outside the seasons count with the classic ones.</summary>
    public static CSDTRankSeasonData GetSeasonData(PlayerInfo player, PlayerStatTab tab, PVPMODE mode)
    {
        if (tab == PlayerStatTab.CurrentSeason)
        {
            // The current season comes from the local player's record, whoever's profile is shown.
            // A missing entry is asked to be created, so the result is taken as not null.
            return player.GetRankSeasonDataByTypeByID(SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason, mode,
                creatSeasonData: true)!;
        }

        // Season ids start at 1. Seasons without data come back as null and are dropped by OfType.
        CSDTRankSeasonData[] seasons = [.. Enumerable.Range(1, CfgDataMgr.Instance.GetSeasonCount)
            .Select(id => player.GetRankSeasonDataByTypeByID((uint)id, mode, creatSeasonData: false))
            .Append(mode == PVPMODE.VEXMOOR ? player.unSeasonData : null).OfType<CSDTRankSeasonData>()];
        long matches = seasons.Sum(season => season.CompetitionCnt);
        // Averages are weighted by matches: 10 matches with average rank 2 and 30 with 6 give (20
        // + 180) / 40 = 5, not the plain mean of 4.
        return new CSDTRankSeasonData
        {
            CompetitionCnt = (uint)matches,
            AvgRank = PerMatch(season => (long)season.AvgRank * season.CompetitionCnt),
            AvgRound = PerMatch(season => (long)season.AvgRound * season.CompetitionCnt),
            MvpCount = (uint)seasons.Sum(season => season.MvpCount),
            MvpProbability = PerMatch(season => 100L * season.MvpCount),
            Top3Count = (uint)seasons.Sum(season => season.Top3Count),
            Top3Probability = PerMatch(season => 100L * season.Top3Count),
        };

        // Whole-number division drops the fraction: 1 MVP in 3 matches gives 100 / 3 = 33. Without
        // any matches it divides by 1 instead of 0.
        uint PerMatch(Func<CSDTRankSeasonData, long> amount) => (uint)(seasons.Sum(amount) / Math.Max(1, matches));
    }

    public override void InitUI(object? arg)
    {
        _player = arg is PlayerInfo player ? UIHallMainPlayer.Newest(player) : _player;
        ShowBtn((int)_tab);
    }

    public void ShowBtn(int tab)
    {
        _tab = (PlayerStatTab)tab;
        Tabs.CurIndex = tab;
        Ranked.Show(GetSeasonData(_player, _tab, PVPMODE.VEXMOOR_RANK));
        Classic.Show(GetSeasonData(_player, _tab, PVPMODE.VEXMOOR));
    }
}
