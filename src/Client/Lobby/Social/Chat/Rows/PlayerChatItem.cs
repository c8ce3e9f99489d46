/*
 * Fills one of two mirrored sides with the sender, then lets the subclass put its content into the
 * bubble. OnInit shows the side that fits the line, gets the bubble from it and passes that to
 * Fill, which can use Say for plain text or an emote. A click on the portrait leads to the own
 * profile or, for another player, to a menu whose actions go to the friends, team and chat
 * managers. The chat window then keeps that menu beside the row.
 */
namespace Vexmoor.Client;

/// <summary>The row of a player's line, mirrored for the own ones. The portrait opens a menu on the sender.</summary>
public abstract class PlayerChatItem : ChatItem
{
    private const float ExpressionScale = 0.9f;
    private const int ProfileIntervalMs = 2000;

    public WorldChatItemData Other = null!;
    public WorldChatItemData Own = null!;

    /// <summary>The bubble's text is cut to this.</summary>
    public Vector2 TextRoom = new(520, 42);

    /// <summary>
    /// Taken from the other side alone, since OnClickInfo opens the menu just for lines that are
    /// not the player's own.
    /// </summary>
    public Vector3 MenuPos => Other.BubbleNode.Position;

    protected UIBubble.ShowState Side => Line.IsSelf ? UIBubble.ShowState.Right : UIBubble.ShowState.Left;

    private static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    public void FollowPlayerById() => Friends.OnReqFollowPlayerById(Line.UserId);

    /// <summary>
    /// Runs again whenever a pooled row gets another line, so both sides are switched each time.
    /// Without a bubble the sender is still shown and Fill is skipped.
    /// </summary>
    protected sealed override void OnInit()
    {
        Own.SceneObject.SetActive(Line.IsSelf);
        Other.SceneObject.SetActive(!Line.IsSelf);
        if ((Line.IsSelf ? Own : Other).Show(Line, OnClickInfo) is { } bubble)
        {
            Fill(bubble);
        }
    }

    protected abstract void Fill(UIBubble bubble);

    /// <summary>
    /// An expressionId of 0 means plain text and keeps the bubble's background; another id hides
    /// it. CurItem is read after Init, which is given the content, so the limits apply to the item
    /// now on show.
    /// </summary>
    protected void Say(UIBubble bubble, string text, int expressionId = 0)
    {
        bubble.Init(text, expressionId, Side, UIBubble.SizeType.Large, 1, ExpressionScale);
        Text words = bubble.CurItem!.Msgtext!;
        LayoutElement room = words.GetComponent<LayoutElement>()!;
        words.Overflow = TextOverflow.Ellipsis;
        room.MaxWidth = TextRoom.X;
        room.MaxHeight = TextRoom.Y;

        // An emote stands free, close to the portrait.
        bubble.CurItem.Obj!.GetComponent<Image>()!.Enabled = expressionId == 0;
        // As wide at least as it is high, so that an emote gets no less than a square.
        bubble.CurItem.ExpressionNode!.MinWidth = bubble.CurItem.ExpressionNode.MinHeight;
    }

    private static void SkipToPlayerInfo(string userId)
    {
        // A further call within 2000 ms ends here, before the chat window is closed.
        if (!Util.OperateCD.IsOperate("WorldOpen", ProfileIntervalMs))
        {
            return;
        }

        UIChat.DestroyInstance();
        if (userId == SelfPlayerInfo.Instance.UserId)
        {
            UIHallMainPlayer.OpenUI(SelfPlayerInfo.Instance.PlayerInfo);
        }
        else
        {
            PlayerLinks.OpenProfile(userId);
        }
    }

    private static void InformPlayer(ChatMsgData line) => UIPopupDialog.Open2(
        Localization.GetText("Chat_ExposePlayer"), Localization.GetText("Chat_Expose_Tips_1"),
        Localization.GetText("Chat_Expose"), Localization.GetText("Common_Cancel"),
        UIPopupDialog.IfConfirmed(() => ChatMgr.Instance.ReqInformPlayer(line.UserId, line.Msg)));

    /// <summary>
    /// During a match the own portrait gives just a hint, because opening a profile would close the
    /// chat.
    /// </summary>
    private void OnClickInfo()
    {
        if (!Line.IsSelf)
        {
            OpenMenu(Line, Line.UserId!);
        }
        else if (UIChat.IsBattle)
        {
            UIPopupTips.ShowLocalized("Friend_FollowFriendIsMeslf");
        }
        else
        {
            SkipToPlayerInfo(Line.UserId!);
        }
    }

    // The actions keep the line: the row may show another by the time that one is chosen.
    private void OpenMenu(ChatMsgData line, string id)
    {
        // Profile and invitation are left out during a match, and the invitation also for someone
        // already in the team. The follow and blacklist labels are chosen now, from the state at
        // opening.
        var menu = UIPopupButtonMenu.Show(MenuPos);
        if (!UIChat.IsBattle)
        {
            menu.AddButton(Localization.GetText("Chat_LookInfo"), Icon("menu-profile"), () => SkipToPlayerInfo(id));
        }

        if (!UIChat.IsBattle && !TeamManager.Instance.TeamInfo.IsInTeam(id))
        {
            menu.AddButton(Localization.GetText("Team_13"), Icon("menu-invite"), () => TeamManager.Instance.OnClickInvite(id));
        }

        string follow = Friends.CheckFriendStatuByIdByType(id, FRIENDTYPE.FOLLOW) ? "Chat_UnFollow" : "Chat_Follow";
        menu.AddButton(Localization.GetText(follow), Icon("menu-follow"), () => Friends.OnFollowOrUnfollow(id));
        if (Friends.IsPlayerInBlacklist(id))
        {
            menu.AddButton(
                Localization.GetText("Chat_RemoveFromBlacklist"), Icon("menu-block"), () => Friends.RemovePlayerFromBlacklist(id, true));
        }
        else
        {
            menu.AddButton(Localization.GetText("Chat_AddToBlacklist"), Icon("menu-block"), () => Friends.AddPlayerToBlacklist(id, true));
        }

        menu.AddButton(Localization.GetText("Chat_Expose"), Icon("menu-report"), () => InformPlayer(line));
        // Hands the line's id to the window, which moves the menu along with the row and closes it
        // once no active row has that line.
        UIChat.Instance.SetCurClickItem(line.MsgId);

        static Sprite? Icon(string name) => UIAtlasManager.Instance.LoadSprite(name);
    }
}
