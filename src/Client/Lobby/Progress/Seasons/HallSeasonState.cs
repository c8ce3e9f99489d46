/*
 * Passes the state's argument to UIHallSeason, whose instance Hide destroys.
 */
namespace Vexmoor.Client;

public sealed class HallSeasonState : CoveringHallState<HallSeasonState>
{
    protected override void Show(object? arg) => UIHallSeason.ShowUI(arg);

    protected override void Hide() => UIHallSeason.DestroyInstance();
}
