/*
 * Reads its news mark from the friends data, and listens for that data's change event with Refresh
 * until it stops listening.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the friends window.</summary>
public sealed class CityFriendButton : CityCenterButton
{
    protected override bool HasNews => FriendsDataMgr.Instance.HasNews;

    protected override void Open() => UIHallFriend.OpenUI();

    protected override void Listen() => FriendsDataMgr.Instance.OnFriendDataChange += Refresh;

    protected override void StopListening() => FriendsDataMgr.Instance.OnFriendDataChange -= Refresh;
}
