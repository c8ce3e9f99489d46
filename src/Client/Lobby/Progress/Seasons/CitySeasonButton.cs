/*
 * Labels the button by CurRankSeason and picks the window it opens from the same value, where 0
 * means no season is running. SeasonMgr's DataChgDlg triggers Refresh while the button listens.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the season; between two seasons, to the past ones.</summary>
public sealed class CitySeasonButton : CityCenterButton
{
    /// <summary>
    /// True when the season's tasks are done and the award is still to be taken.
    /// </summary>
    protected override bool HasNews => SeasonMgr.Instance.CanTakeAward;

    private static uint Season => SelfPlayerInfo.Instance.PlayerInfo.season.CurRankSeason;

    public override void Refresh()
    {
        base.Refresh();
        TextName.SetKey(Season == 0 ? "SeasonPlay_30" : "SeasonPlay_33", Season);
    }

    protected override void Open()
    {
        if (Season == 0)
        {
            UIHallSeasonArchives.OpenUI(null);
        }
        else
        {
            UIHallSeason.OpenUI(SeasonArchivesData.OfCurrentSeason());
        }
    }

    protected override void Listen() => SeasonMgr.Instance.DataChgDlg += Refresh;

    protected override void StopListening() => SeasonMgr.Instance.DataChgDlg -= Refresh;
}
