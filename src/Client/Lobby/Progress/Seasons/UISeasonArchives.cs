/*
 * One row of season history, drawn from that season's own best rating and figures, not from the
 * player's present standing.
 */
namespace Vexmoor.Client;

public sealed class UISeasonArchives : Component, IScrollViewFillItem
{
    public Image picCup = null!;
    public Text textSNumber = null!;
    public Text textTimeValue = null!;
    public Text textCupName = null!;
    public SeasonFigures Figures = null!;

    private SeasonArchivesData? _season;

    public void SetFillParam(object? p, int idx)
    {
        // The same entry again needs no redraw, and anything but a season leaves the row alone.
        // The comparison is by reference, so new figures appear only when they come in a new
        // object.
        if (ReferenceEquals(p, _season) || p is not SeasonArchivesData season)
        {
            return;
        }

        _season = season;
        var best = CupStanding.Of(season.MaxMMR);
        picCup.Sprite = best.Picture;
        textCupName.Value = best.Name;
        textSNumber.SetKey("BattlePassport_Season", season.Id);
        textTimeValue.Value = season.TimeValue;
        Figures.Show(season.RankSeasonData);
    }
}
