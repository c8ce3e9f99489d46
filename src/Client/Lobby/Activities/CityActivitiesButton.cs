/*
 * Leads from the hall to the events screen; Listen attaches Refresh to two events and
 * StopListening takes it off the same two, so a subscription added to one must be added to the
 * other.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the events, while there are any.</summary>
public sealed class CityActivitiesButton : CityCenterButton
{
    protected override bool HasNews => Events.CheckNoviceActivityCanGetRewards();

    protected override bool IsOffered => Events.IsActivityAvaliable;

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    protected override void Open() => UIHallActivities.OpenUI();

    protected override void Listen()
    {
        Events.DataChgDlg += Refresh;
        Events.OnPaySuccess += Refresh;
    }

    protected override void StopListening()
    {
        Events.DataChgDlg -= Refresh;
        Events.OnPaySuccess -= Refresh;
    }
}
