/*
 * Sends the typed code from OnSecond and deals with the result in OnAnswer, which closes the
 * window before it shows the gift in a popup of its own.
 */
namespace Vexmoor.Client;

/// <summary>Takes a gift code. A notice links to it with "screen:UIPopupCodeAward".</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupCodeAward", true)]
public sealed class UIPopupCodeAward : UIMenu<UIPopupCodeAward>
{
    public InputField InputField = null!;

    public static void OpenUI(object? arg) => ShowPopup();

    public void OnSecond() => HallRequest.Send(
        new(CSMsgID.REQ_GET_CODE_AWARD) { Req = { GetCodeAward = new() { Code = InputField.Value } } },
        then: OnAnswer, options: HallRequestOptions.Lock);

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private static void OnAnswer(CSTcpMsg? answer)
    {
        if (answer is { Rsp.ErrCode: not RESULT.SUCCESS })
        {
            // A refused code leaves the window open, so that the player can correct it.
            UIPopupTips.ShowLocalized("Get_Code_Award_Fail");
            return;
        }

        DestroyInstance();
        // An answer without a gift shows no award. AddAward runs before the bag's listeners are
        // told, so keep that order.
        if (answer?.Rsp.GetCodeAward is { } gift)
        {
            UIPopupAward.Show(AwardConsumeHandler.AddAward(gift.Awards), Localization.GetText("Get_Code_Award_Title"));
            BagDataMgr.Instance.NotifyDataChange();
        }
    }
}
