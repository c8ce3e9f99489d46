/*
 * Writes one set of ranked figures into the tiles that are set; a tile that is null is skipped, so
 * the season window and the archive rows can share this.
 */
namespace Vexmoor.Client;

/// <summary>The tiles of a player's statistics. A template has those that it wants.</summary>
[NeedsRect]
public sealed class SeasonFigures : Component
{
    public Text? Matches;
    public Text? AveragePlace;
    public Text? Firsts;
    public Text? FirstShare;
    public Text? TopThrees;
    public Text? TopThreeShare;
    public Text? AverageRounds;

    public void Show(CSDTRankSeasonData figures)
    {
        Matches?.Value = NumberText.Of(figures.CompetitionCnt);
        // The average comes in tenths: 37 is written as "3.7". Whole-number arithmetic keeps the
        // point the same in every culture.
        AveragePlace?.Value = $"{figures.AvgRank / 10}.{figures.AvgRank % 10}";
        Firsts?.Value = NumberText.Of(figures.MvpCount);
        FirstShare?.Value = $"{figures.MvpProbability}%";
        TopThrees?.Value = NumberText.Of(figures.Top3Count);
        TopThreeShare?.Value = $"{figures.Top3Probability}%";
        AverageRounds?.Value = NumberText.Of(figures.AvgRound);
    }
}
