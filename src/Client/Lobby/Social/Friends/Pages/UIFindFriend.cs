/*
 * Draws one of two forms, chosen by whether the user id is empty. A player gets the base row with
 * the id and any contact name; a contact gets a name from the phone book and the invitation
 * button, which sends to the number in Entry.
 */
namespace Vexmoor.Client;

/// <summary>A player who was found, or a contact who does not play and can be invited by text message.</summary>
public sealed class UIFindFriend : UIFllowsFriend
{
    public Text TextID = null!;
    public Text TextComment = null!;
    public SceneObject Rank = null!;
    public SceneObject BtnInvitation = null!;

    private static string ContactPicture => "headicon_113";

    public void OnBtnSendSms() => Friends.ReqSendSmsFriendById(Entry!.tal);

    protected override void Show(PlayerInfo player)
    {
        bool plays = player.UserId != "";
        // Set both ways on each call, so a row can change from one form to the other.
        Rank.SetActive(plays);
        TextName.SceneObject.SetActive(plays);
        TextComment.SceneObject.SetActive(!plays);
        BtnInvitation.SetActive(!plays);
        if (plays)
        {
            // The base sets State and Buttons, which the form for contacts hides.
            base.Show(player);
            TextID.Value = Localization.GetText("MainPlayer_24", player.UserId) + Friends.GetPhoneByUserd(player.UserId);
            return;
        }

        TextComment.Value = Localization.GetText("Friend_AddressBook") + player.UserName;
        TextID.Value = "";
        HeadItem.InitUI(ContactPicture, null);
        HeadItem.SetGameState(true);
        State.SetActive(false);
        Buttons.SetActive(false);
    }
}
