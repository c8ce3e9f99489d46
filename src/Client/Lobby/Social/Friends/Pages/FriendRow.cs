/*
 * Ties a list entry to the drawing of its player. SetFillParam keeps the entry and hands its
 * player to Watch, while Show draws head, name and cup, and is extended by rows that show more.
 */
namespace Vexmoor.Client;

/// <summary>A row of the friends window. Its parameter is a <see cref="FriendPlayer"/>; a click opens the profile.</summary>
public abstract class FriendRow : PlayerCell, IScrollViewFillItem
{
    private const float ProfileMilliseconds = 1000;

    public UIHeadBoxItem HeadItem = null!;
    public Text TextName = null!;
    public Image PicCup = null!;
    public Text TextCup = null!;

    protected static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    protected FriendPlayer? Entry { get; private set; }

    public void SetFillParam(object? p, int idx)
    {
        // A parameter of another type leaves the entry null, and Watch then gets null.
        Entry = p as FriendPlayer;
        Watch(Entry?.playerInfo);
    }

    /// <summary>
    /// The cooldown has one key for rows of all kinds, so they share the limit of 1000 ms.
    /// </summary>
    public void OnClickRow()
    {
        if (IsSelf)
        {
            UIPopupTips.ShowLocalized("Ranking_7");
        }
        else if (Player != null && Util.OperateCD.IsOperate(nameof(FriendRow), ProfileMilliseconds))
        {
            PlayerLinks.OpenProfile(Player.UserId);
        }
    }

    protected override void Show(PlayerInfo player)
    {
        HeadItem.InitUI(player);
        TextName.Value = player.UserName is "" ? player.UserId : player.UserName;
        ShowCup(player, PicCup, TextCup);
    }
}
