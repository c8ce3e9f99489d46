namespace Vexmoor.Client;

/// <summary>Takes a gift code. A notice links to it with "screen:UIPopupCodeAward".</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupCodeAward", true)]
public sealed class UIPopupCodeAward : UIMenu<UIPopupCodeAward>
{
    public InputField InputField = null!;

    public static void OpenUI(object? arg) => ShowPopup();

    public void OnSecond() => HallRequest.Send(
        new(CSMsgID.REQ_GET_CODE_AWARD) { Req = { GetCodeAward = new() { Code = InputField.Value } } },
        then: OnAnswer, options: HallRequestOptions.Lock | HallRequestOptions.TimeOutTip);

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private static void OnAnswer(CSTcpMsg? answer)
    {
        if (answer?.Rsp is { ErrCode: RESULT.SUCCESS, GetCodeAward: { } gift })
        {
            DestroyInstance();
            UIPopupAward.Show(AwardConsumeHandler.AddAward(gift.Awards), Localization.GetText("Get_Code_Award_Title"));
            BagDataMgr.Instance.NotifyDataChange();
        }
        else if (answer != null)
        {
            UIPopupTips.ShowLocalized("Get_Code_Award_Fail");
        }
    }
}
