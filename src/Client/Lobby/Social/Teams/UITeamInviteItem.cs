/*
 * Ties one invitation to its inviter's record and hands both to the popup's handler on a click.
 * SetItemInfo fills the tab and watches the record, Show writes the name, and the handler marks
 * the tab as chosen through IsChosen.
 */
namespace Vexmoor.Client;

/// <summary>The tab of one inviter. While it is chosen, it reports every change of the inviter's record as a click.</summary>
public sealed class UITeamInviteItem : PlayerCell
{
    private const int NameLength = 4;

    public Text Label = null!;
    public SceneObject Checkmark = null!;

    private Action<PlayerInfo, TeamInviteData>? _onClick;

    public TeamInviteData? Data { get; private set; }

    [Runtime]
    public bool IsChosen
    {
        // The checkmark itself holds the state, so no separate flag can disagree with it.
        get => Checkmark.ActiveSelf;
        set
        {
            Checkmark.SetActive(value);
            Label.Color = Theme.Color(value ? "text.main" : "text.onPaper");
        }
    }

    public void SetItemInfo(TeamInviteData data, Action<PlayerInfo, TeamInviteData> onClick)
    {
        Data = data;
        _onClick = onClick;
        // Comes after both fields are set, because Show on a chosen tab calls OnBtnClick, which
        // reads them.
        Watch(PlayerInfoManager.Instance.GetPlayerInfo(data.InviteUserId));
    }

    public void Forget() => Watch(null);

    public void OnBtnClick()
    {
        if (Player != null && Data != null)
        {
            _onClick?.Invoke(Player, Data);
        }
    }

    protected override void Show(PlayerInfo player)
    {
        Label.Value = Utility.GetShortString(player.UserName, NameLength) ?? "";
        if (IsChosen)
        {
            OnBtnClick();
        }
    }
}
