/*
 * Lets the player claim the gift, asking first for the account link that it needs. OnVisable
 * builds the text and its links, then subscribes ShowState and calls it once, since the event
 * tells only of later changes. OnClickAward checks the period, the link and the state in that
 * order, so an unlinked player gets the binding dialog whatever the state is.
 */
using static Vexmoor.Protocol.ALPHA_ACTIVITY_STATE;

namespace Vexmoor.Client;

/// <summary>The popup in which the gift for early guests is claimed.</summary>
[ResourceConfig("UI/Prefabs/Hall/Act/UIHallAppointmentAward")]
public sealed class UIHallAppointmentAward : UIMenu<UIHallAppointmentAward>
{
    public ButtonView BtnGetAward = null!;
    public Text textComment = null!;
    public UIUrlItem uiUrlItem = null!;

    private static AppointmentAwardInfo Gift => AppointmentAwardInfo.Instance;

    private ViewList<UIUrlItem> Links => field ??= new(uiUrlItem);

    public void OnClickAward()
    {
        if (!Gift.InValidTime)
        {
            UIPopupTips.ShowLocalized("AppointmentAward_OutOfDate");
        }
        else if (!Gift.HasBindPldAccount)
        {
            UIPopupDialog.OpenYesNo(
                Localization.GetText("AppointmentAward_BindTitle"), Localization.GetText("AppointmentAward_BindContent"), OnConfirmBind);
        }
        else if (Gift.State == ALPHA_ACTIVITY_STATE_CAN_GET)
        {
            Gift.ReqGetAward();
        }
        else
        {
            UIPopupTips.ShowLocalized(Gift.State == ALPHA_ACTIVITY_STATE_AWARDED
                ? "AppointmentAward_GotAward"
                : "AppointmentAward_Invalid");
        }
    }

    protected override void OnVisable()
    {
        // The text writes a line break as a backslash and an n; these become real breaks before
        // GetUrl gets it.
        string text = Utility.GetUrl(Localization.GetText("AppointmentAwardDesc").Replace("\\n", "\n"), out List<string> links);
        textComment.Value = text.Replace("  ", "\u3000");
        textComment.SceneObject.SetActive(text != "");
        Links.Show(links, (row, link) => row.InitUI(link));
        Gift.StateChangeCallback += ShowState;
        ShowState();
    }

    protected override void OnInvisable() => Gift.StateChangeCallback -= ShowState;

    private static void OnConfirmBind(ButtonType answer)
    {
        // The account may have been linked while the dialog was open, so this is checked again.
        if (answer == ButtonType.Yes && !Gift.HasBindPldAccount)
        {
            ChannelBindInfo.Instance.BindAccount(CHANELTYPE.CHANELTYPE_PLD);
        }
    }

    private void ShowState()
    {
        // An awarded state without a link does not count as claimed: the button stays active, so
        // that a press can still lead to the binding dialog.
        bool isClaimed = Gift is { HasBindPldAccount: true, State: ALPHA_ACTIVITY_STATE_AWARDED };
        BtnGetAward.Label.Key = isClaimed ? "AppointmentAward_AlreadyGet" : "AppointmentAward_Get";
        BtnGetAward.Interactable = !isClaimed;
    }
}
