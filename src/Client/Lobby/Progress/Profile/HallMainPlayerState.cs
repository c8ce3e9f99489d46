/*
 * Ties the profile window to a hall state: entering shows it for the given player, leaving
 * destroys it.
 */
namespace Vexmoor.Client;

public sealed class HallMainPlayerState : THallState<HallMainPlayerState>
{
    public override void OnEnterState(object? arg) => UIHallMainPlayer.ShowUI(arg);

    public override void OnLeaveState() => UIHallMainPlayer.DestroyInstance();
}
