/*
 * Adds up a player's settled matches by season and mode, and keeps the best rating of each season.
 * Count and NoteRating feed it, and Describe turns it into the figures of a profile. Averages and
 * percentages are worked out only there, through ToMessage.
 */
namespace Vexmoor.Server;

/// <summary>A player's matches in figures. Those of custom rooms do not count.</summary>
[Stored("career")]
internal sealed class Career
{
    /// <summary>By season and mode. Outside the seasons all modes count together.</summary>
    public Dictionary<uint, Dictionary<PVPMODE, Tally>> Seasons { get; } = [];

    public Tally OffSeason { get; } = new();

    /// <summary>By season.</summary>
    public Dictionary<uint, uint> BestRatings { get; } = [];

    /// <param name="season">0 in an off season.</param>
    public void Count(MatchSettled match, uint season)
    {
        PVPMODE mode = match.Match.Mode;
        if (mode == PVPMODE.CUSTOM)
        {
            return;
        }

        Tally tally = OffSeason;
        if (season != 0)
        {
            // TryAdd leaves an existing entry alone, so only the first match of a season or mode
            // creates its tally.
            Seasons.TryAdd(season, []);
            Seasons[season].TryAdd(mode, new Tally());
            tally = Seasons[season][mode];
        }

        tally.Add(match.Place, match.Figures.Rounds);
    }

    /// <summary>
    /// A lower rating leaves the best as it is, so this may be called after every change. Season 0
    /// is ignored.
    /// </summary>
    public void NoteRating(uint season, uint rating)
    {
        if (season != 0)
        {
            BestRatings[season] = BestOf(season, rating);
        }
    }

    /// <param name="rating">The player's last rating of that season.</param>
    public uint BestOf(uint season, uint rating) => Math.Max(rating, BestRatings.GetValueOrDefault(season));

    /// <summary>
    /// The caller must have filled stat.MMR, since it competes for the running season's MaxMMR: a
    /// noted best of 1200 and an MMR of 1350 give 1350.
    /// </summary>
    public void Describe(CSDTStat stat, uint runningSeason)
    {
        Tally[] all = [OffSeason, .. Seasons.Values.SelectMany(modes => modes.Values)];
        stat.CompetitionCnt = (uint)all.Sum(tally => tally.Matches);
        stat.MvpCnt = (uint)all.Sum(tally => tally.Firsts);
        stat.UnSeasonData = OffSeason.ToMessage();
        // A season may have a rating without matches or the reverse, so both sets of keys are
        // joined. The running season is listed even with neither, and 0 is left out.
        foreach (uint season in Seasons.Keys.Union(BestRatings.Keys).Union([runningSeason]).Where(season => season != 0))
        {
            stat.SeasonInfo[season] = new CSDTRankSeasonInfo
            {
                Id = season,
                MaxMMR = BestOf(season, season == runningSeason ? stat.MMR : 0),
                Modes = { (Seasons.GetValueOrDefault(season) ?? []).ToDictionary(mode => (uint)mode.Key, mode => mode.Value.ToMessage()) },
            };
        }
    }

    /// <summary>Sums, so that no rounding adds up.</summary>
    internal sealed class Tally
    {
        public uint Matches { get; set; }

        public uint Places { get; set; }

        public uint Rounds { get; set; }

        public uint Firsts { get; set; }

        public uint TopThrees { get; set; }

        public void Add(uint place, uint rounds)
        {
            Matches++;
            Places += place;
            Rounds += rounds;
            Firsts += place == 1 ? 1u : 0;
            TopThrees += place <= 3 ? 1u : 0;
        }

        /// <summary>
        /// AvgRank is ten times the average place, and half the matches are added so that the
        /// division rounds to the nearest: places 1, 2 and 2 give (50 + 1) / 3 = 17. Percentages
        /// round down, so one first in three is 33. Without matches the message stays empty, which
        /// also avoids a division by zero.
        /// </summary>
        public CSDTRankSeasonData ToMessage() => Matches == 0 ? new() : new()
        {
            CompetitionCnt = Matches,
            AvgRank = (10 * Places + Matches / 2) / Matches,
            AvgRound = (Rounds + Matches / 2) / Matches,
            MvpCount = Firsts,
            MvpProbability = 100 * Firsts / Matches,
            Top3Count = TopThrees,
            Top3Probability = 100 * TopThrees / Matches,
        };
    }
}
