/*
 * Searches for one player and shows the result above the phone book contacts. A search runs from
 * OnBtnFind through the player's profile to OnFound, which waits for the status before it stores
 * the player and rebuilds the rows. Rows joins that player with the contacts, and Poll keeps the
 * statuses of the visible rows fresh.
 */
namespace Vexmoor.Client;

/// <summary>Looks a player up by name or number, and lists the phone book where the channel has one.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallFindFriend")]
public sealed class UIHallFindFriend : FriendsPage
{
    private const float SearchMilliseconds = 500;

    public InputField InputField = null!;
    public Text TextTitle = null!;
    public SceneObject BtnAddressBook = null!;

    private PlayerInfo? _found;

    public override uint param => AttachTab.FindFriend;

    private static bool OffersContacts =>
        GlobalConfig.Instance.GetChannelConfig().EnableContact
            && PlatformBridge.Instance.CurrentChannelId == (int)CHANELTYPE.CHANELTYPE_PLD;

    public override void InitUI(object? arg)
    {
        // The server area is added to the player's own number only when one is known and not
        // empty.
        TextTitle.Value = Localization.GetText("Friend_FindFriendPlayerId", SelfPlayerInfo.Instance.UserId)
            + (HallConnector.Instance.svrRegion?.svrArea is { Length: > 0 } area ? Localization.GetText("SeasonPlay_37", area) : "");
        base.InitUI(arg);
    }

    public override void UpdateItems()
    {
        // The button goes once contacts are held, as there is nothing left to ask for.
        BtnAddressBook.SetActive(OffersContacts && Friends.GetContacts.Count == 0);
        base.UpdateItems();
    }

    public void OnBtnFind()
    {
        // Presses within 500 milliseconds of an accepted one are dropped, before the input is even
        // checked.
        if (!Util.OperateCD.IsOperate("FindFriend", SearchMilliseconds))
        {
            return;
        }

        if (string.IsNullOrWhiteSpace(InputField.Value))
        {
            UIPopupTips.ShowLocalized("Friend_FindFriendError_0");
            return;
        }

        Players.RequestPlayerDetailInfo(InputField.Value.Trim().ToUpperInvariant(), OnFound, "Friend_FindFriendError_1");
    }

    /// <summary>The phone book leaves the device only at this press.</summary>
    public void OnAddressBook() => PlatformBridge.Instance.GetPhoneNumber();

    protected override List<FriendPlayer> Rows()
    {
        // A contact whose id has a player record shows that record; any other gets a bare record
        // with the phone book's name, and its phone number is passed along.
        List<FriendPlayer> contacts = Sorted(Friends.GetContacts.Select(contact => Players.GetPlayerInfo(contact.id) is { } player
            ? FriendPlayer.Creat(player)
            : FriendPlayer.Creat(new PlayerInfo { UserName = contact.name }, contact.phone)));
        // The found player stays on top until another search succeeds, since a failed one leaves
        // the field alone.
        return _found == null ? contacts : [FriendPlayer.Creat(_found), .. contacts];
    }

    protected override void Poll()
    {
        // Rows whose player has an empty id are skipped, as there is nobody to ask about.
        foreach (UIFindFriend row in ScrollView.ActiveItems.OfType<UIFindFriend>().Where(row => row.Player is { UserId: not "" }))
        {
            row.Player!.CheckUpdateStatus(true);
        }
    }

    // The profile doesn't say where the player is, and somebody unknown would be shown as off line.
    private void OnFound(PlayerInfo player) => Players.WithStatuses([player.UserId], () =>
    {
        // The status may arrive after the page is gone.
        if (IsAlive)
        {
            _found = player;
            UpdateItems();
        }
    });
}
