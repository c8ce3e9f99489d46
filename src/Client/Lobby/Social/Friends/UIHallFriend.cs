namespace Vexmoor.Client;

/// <summary>The window of the player's relations, a page for each list and one to find players.</summary>
[ResourceConfig("UI/Prefabs/Hall/Friends/UIHallFriend")]
public sealed class UIHallFriend : UIMenu<UIHallFriend>
{
    public PageHost Panle = null!;

    /// <param name="arg">The <see cref="AttachTab"/> to begin with.</param>
    public static void OpenUI(object? arg = null) => HallFriendsState.Enter(arg);

    /// <summary>A window that was only hidden comes back on the page that it showed.</summary>
    public static void ShowUI(object? arg)
    {
        bool isNew = !HasInstance;
        IsVisable = true;
        if (isNew)
        {
            Instance.Panle.Show(arg as uint? ?? AttachTab.EachFllowsFriend);
        }
    }

    public void OnClose()
    {
        HallState.GoBack();
        Close();
    }
}
