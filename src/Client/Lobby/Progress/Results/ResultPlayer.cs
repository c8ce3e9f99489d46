namespace Vexmoor.Client;

/// <summary>Portrait, name and follow button of a line in a match's table.</summary>
[NeedsRect]
public sealed class ResultPlayer : Component
{
    public UIHeadBoxItem Head = null!;
    public Text textRoleName = null!;
    public FollowButton btnFriendClick = null!;

    /// <summary>None leaves it empty.</summary>
    /// <param name="ownerId">The player whose result it is, who gets no follow button.</param>
    public void Show(CSDTPvpPlayerStat? player, string? ownerId = null)
    {
        SceneObject.SetActive(player != null);
        if (player != null)
        {
            Head.InitUI(player.HeadPic, player.CurShowItems.GetValueOrDefault((uint)ITEMTYPE.HEAD_PIC_FRAME));
            textRoleName.Value = DollNames.Shown(player.UsrName);
            btnFriendClick.Show(player.Id == ownerId ? "" : player.Id);
        }
    }
}
