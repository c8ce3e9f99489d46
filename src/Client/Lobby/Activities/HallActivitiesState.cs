/*
 * Shows the events screen with the state's argument, and hides it without closing.
 */
namespace Vexmoor.Client;

public sealed class HallActivitiesState : CoveringHallState<HallActivitiesState>
{
    protected override void Show(object? arg) => UIHallActivities.ShowUI(arg);

    protected override void Hide() => UIHallActivities.IsVisable = false;
}
