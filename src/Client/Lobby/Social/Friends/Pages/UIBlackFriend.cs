namespace Vexmoor.Client;

/// <summary>A blocked player. Where they are is not shown.</summary>
public sealed class UIBlackFriend : FriendRow
{
    public void OnClickRemove() => Friends.RemovePlayerFromBlacklist(Player?.UserId, isNeedConfirm: false);
}
