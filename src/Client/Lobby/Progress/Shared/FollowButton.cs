/*
 * Show keeps the player's id and draws the button for it. A click only passes the id to
 * FriendsDataMgr; the icon changes when that reports a change of friend data, which runs
 * ShowFriendState again.
 */
namespace Vexmoor.Client;

/// <summary>Follows a player of a match, or stops following. It is there only for other people.</summary>
public sealed class FollowButton : Component
{
    public Button Face = null!;
    public Image Icon = null!;

    private string _id = "";

    public void Show(string playerId)
    {
        _id = playerId;
        ShowFriendState();
    }

    public void OnFollowClick() => FriendsDataMgr.Instance.OnFollowOrUnfollow(_id);

    protected override void OnCreate() => FriendsDataMgr.Instance.OnFriendDataChange += ShowFriendState;

    protected override void OnDestroy() => FriendsDataMgr.Instance.OnFriendDataChange -= ShowFriendState;

    private void ShowFriendState()
    {
        // An empty id counts as nobody, which covers a change of friend data before Show. Ids
        // beginning with "AI_" and the player's own also hide the button.
        bool isOtherPerson = _id != "" && !_id.StartsWith("AI_", StringComparison.Ordinal) && _id != SelfPlayerInfo.Instance.UserId;
        Face.SceneObject.SetActive(isOtherPerson);
        if (isOtherPerson)
        {
            Icon.Sprite = FriendsDataMgr.Instance.GetFriendIconNameById(_id, isSettlement: true);
        }
    }
}
