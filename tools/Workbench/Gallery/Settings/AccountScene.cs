/*
 * Opens the account pages and popups of the hall, one from each method. Where a page depends on
 * the player's state, the method writes that state into SelfPlayerInfo before opening it, and
 * nothing here puts the old value back.
 */
namespace Vexmoor.Workbench;

/// <summary>The pages and popups that ask a player for something about themselves.</summary>
public sealed class AccountScene : HallScene
{
    public void FirstName()
    {
        SelfPlayerInfo.Instance.PlayerInfo.UserName = "";
        SelfPlayerInfo.Instance.PlayerInfo.headIconId = 14501;
        HallState.Instance.EnterDefaultState();
    }

    public void RenameFree() => UIHallModifyName.ShowPopup();

    public void RenamePaid()
    {
        // Set before the popup opens, so that it finds one name change already counted; RenameFree
        // leaves the count alone.
        SelfPlayerInfo.Instance.playerProperty.SetProperty(PropertyType.PROPERTY_SETNAMECOUNT, 1);
        UIHallModifyName.ShowPopup();
    }

    public void Birthday()
    {
        SelfPlayerInfo.Instance.FunctionSwitch = new ChannelFunctionData { ForbiddenLogo = true };
        HallBirthdayState.Enter();
    }

    public void Channels() => UIAccountBind.Show();

    public void Phone() => UIPopupPhoneNumBind.OpenUI();

    public void OtherPhone()
    {
        SelfPlayerInfo.Instance.PhoneNumber = "13812345678";
        UIPopupPhoneNumBind.OpenUI();
    }

    public void GiftCode() => UIPopupCodeAward.OpenUI(null);

    public void Details() => UIPopupUserInfo.Show();
}
