namespace Vexmoor.Client;

public sealed class HallCreateRoomState : CoveringHallState<HallCreateRoomState>
{
    protected override void Show(object? arg) => UICreateRoom.IsVisable = true;

    protected override void Hide()
    {
        UICreateRoom.DestroyInstance();
        UIChat.DestroyInstance();
    }
}
