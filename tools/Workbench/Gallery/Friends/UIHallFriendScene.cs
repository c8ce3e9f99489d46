/*
 * Opens the friends window on each of its tabs, with the people of `MadeUpFriends` registered
 * before the window opens. `Nobody` skips them.
 */
namespace Vexmoor.Workbench;

public sealed class UIHallFriendScene : HallScene
{
    public void Follows() => Show(AttachTab.FllowsFriend);

    public void Mutual() => Show(AttachTab.EachFllowsFriend);

    public void Fans() => Show(AttachTab.FansFriend);

    public void Blocked() => Show(AttachTab.BlackListFriend);

    public void Find() => Show(AttachTab.FindFriend);

    public void Contacts()
    {
        FriendsDataMgr.Instance.OnPhoneCallback(true, """[{"Aunt May": "555 0101", "Tom": "555 0102"}]""");
        // Gives the second contact the id of a made-up player, so that the list holds one contact
        // with an id set here and one without.
        FriendsDataMgr.Instance.GetContacts[1].id = MadeUpFriends.IdOf(0);
        Find();
    }

    public void Nobody() => UIHallFriend.OpenUI();

    private static void Show(uint tab)
    {
        MadeUpFriends.Meet();
        UIHallFriend.OpenUI(tab);
    }
}
