namespace Vexmoor.Client;

public sealed class HallCreateRoomState : CoveringHallState<HallCreateRoomState>
{
    // The answer to an invitation leads here, whatever is open.
    protected override void Show(object? arg)
    {
        UIChat.DestroyInstance();
        UIMenuManager.CloseAllExcept(window => !window.IsPopup || window is UIPopupPhoneNumBind);
        UICreateRoom.IsVisable = true;
    }

    protected override void Hide()
    {
        UICreateRoom.DestroyInstance();
        UIChat.DestroyInstance();
    }
}
