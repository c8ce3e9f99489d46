namespace Vexmoor.Client;

public sealed class HallCreateRoomState : CoveringHallState<HallCreateRoomState>
{
    // The answer to an invitation or the captain leads here, whatever is open. A line that the player is writing is not lost.
    protected override void Show(object? arg)
    {
        UIMenuManager.CloseAllExcept(window => !window.IsPopup || window is UIPopupPhoneNumBind);
        UICreateRoom.IsVisable = true;
        if (UIChat.HasInstance)
        {
            UIChat.Instance.PushToFront();
        }
    }

    protected override void Hide()
    {
        UICreateRoom.DestroyInstance();
        UIChat.DestroyInstance();
    }
}
