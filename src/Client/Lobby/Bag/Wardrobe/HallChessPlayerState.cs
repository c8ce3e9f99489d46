namespace Vexmoor.Client;

/// <summary>The town stays in sight. The main page puts the avatar in use back into it.</summary>
public sealed class HallChessPlayerState : THallState<HallChessPlayerState>
{
    public override void OnEnterState(object? arg) => UIHallChessPlayer.ShowUI(arg);

    public override void OnLeaveState() => UIHallChessPlayer.DestroyInstance();
}
