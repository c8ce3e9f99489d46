namespace Vexmoor.Client;

/// <summary>A player in one of the lists of follows, with the buttons to follow and to write.</summary>
public class UIFllowsFriend : FriendRow
{
    /// <summary>The list whose new marks the row shows.</summary>
    public FRIENDTYPE Marks = FRIENDTYPE.FOLLOW;

    public SceneObject GoNew = null!;
    public SceneObject State = null!;
    public Image PicGameState = null!;
    public Text TextState = null!;
    public SceneObject Buttons = null!;
    public ButtonView BtnEach = null!;

    public void OnBtnEach() => Friends.OnFollowOrUnfollow(Player!.UserId);

    public void OnBtnMessages() => PlayerLinks.OpenChat(Player!.UserId);

    protected override void Show(PlayerInfo player)
    {
        base.Show(player);
        string id = player.UserId;
        GoNew.SetActive(Friends.CheckNewIdByType(id, Marks));
        State.SetActive(!IsSelf);
        HeadItem.SetGameState(ShowState(player, PicGameState, TextState) || IsSelf);
        Buttons.SetActive(!IsSelf);
        BtnEach.Icon!.Sprite = Friends.GetFriendIconNameById(id, isSettlement: false);
        BtnEach.Label.Key = Friends.CheckFriendStatuByIdByType(id, FRIENDTYPE.FOLLOW_EACH_OTHER) ? "Friend_Tab_Mutual"
            : Friends.CheckFriendStatuByIdByType(id, FRIENDTYPE.FOLLOW) ? "Friend_Following" : "Chat_Follow";
    }
}
