namespace Vexmoor.Client;

/// <summary>The friends window is only hidden under another page, so that a search is still there after a look at a profile.</summary>
public sealed class HallFriendsState : CoveringHallState<HallFriendsState>
{
    protected override void Show(object? arg) => UIHallFriend.ShowUI(arg);

    protected override void Hide() => UIHallFriend.IsVisable = false;
}
