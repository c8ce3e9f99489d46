/*
 * Lets the player word an invitation and posts it to the invite chat with the team's id and mode.
 * OnInitialize fills in a default text and the chosen mode. Update keeps the button in step with
 * the chat's waiting time, and SendInvite checks that time itself before it posts.
 */
namespace Vexmoor.Client;

/// <summary>Posts an invitation into the player's team for everybody to read.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupWorldInvite")]
public sealed class UIPopupWorldInvite : UIMenu<UIPopupWorldInvite>, IUpdate
{
    public InputField Input = null!;
    public Image ModeIcon = null!;
    public Text ModeText = null!;
    public Text TeamNumText = null!;
    public ButtonView Send = null!;

    /// <summary>
    /// Starts at 0, so Update leaves the button untouched until there is a wait to show.
    /// </summary>
    private long _shownWait;

    private static TeamInfoData Team => TeamManager.Instance.TeamInfo;

    private static long SecondsToWait => Math.Max(0, ChatMgr.Instance.GetChatRefreshTime(EChatType.INVITE_CHAT));

    public void SendInvite()
    {
        if (SecondsToWait > 0)
        {
            UIPopupTips.ShowLocalized("Team_32");
            return;
        }

        if (!ChatMgr.Instance.CheckWorldChatLevel())
        {
            Close();
            return;
        }

        string words = ChatText.Typed(Input.Value);
        // Returns without closing, so the player can type again; without a team the popup closes
        // after its tip.
        if (words == "")
        {
            UIPopupTips.ShowLocalized("Chat_2");
            return;
        }

        if (Team.IsValid)
        {
            // An unchanged default text goes out exactly as it stands in the field, anything else
            // as ChatText.Typed returned it.
            ChatMgr.Instance.ReqSendInviteMsg(Input.Value == Localization.GetText("Team_29") ? Input.Value : words, Team.TeamId, Team.Mode);
        }
        else
        {
            UIPopupTips.ShowLocalized("Team_33");
        }

        Close();
    }

    public void Update()
    {
        // Runs only when the number changes: from 3 to 2 rewrites the label, from 1 to 0 enables
        // the button.
        if (SecondsToWait != _shownWait)
        {
            _shownWait = SecondsToWait;
            Send.Interactable = _shownWait == 0;
            Send.Label.SetKey(_shownWait == 0 ? "Invite_Send" : "Common_EXSecond", _shownWait);
        }
    }

    protected override void OnInitialize()
    {
        TeamManager teams = TeamManager.Instance;
        Input.CharacterLimit = InviteInfo.MaxDescriptionLength;
        Input.Value = Localization.GetText("Team_29");
        Input.SelectAll();
        ModeIcon.Sprite = CityModeSelector.IconOf(teams.CurrentMode);
        ModeText.Value = TeamManager.ModeName(teams.CurrentMode);
        TeamNumText.SetKey("Team_Fill", Team.MemberIds.Count, teams.MaxTeamMember);
    }
}
