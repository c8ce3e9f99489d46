using System.Collections;
using System.Text.RegularExpressions;

namespace Vexmoor.Client;

/// <summary>The personal details that some regions ask for. It stays until <see cref="ProfileService"/> has taken them.</summary>
[ResourceConfig("UI/Prefabs/Login/UIPopupUserInfo", true)]
public sealed partial class UIPopupUserInfo : UIMenu<UIPopupUserInfo>
{
    public InputField NameItem = null!;
    public InputField IDItem = null!;
    public InputField EmailItem = null!;
    public InputField PhoneItem = null!;
    public InputField AddrItem = null!;

    private Routine? _posting;

    [GeneratedRegex(@"^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,6}\z")]
    private static partial Regex EmailPattern { get; }

    [GeneratedRegex(@"^[0|84]+[0-9]{9,10}\z")]
    private static partial Regex PhonePattern { get; }

    public static void Show() => ShowPopup();

    /// <summary>The key of the text that names the first box to mend, or null.</summary>
    public static string? FaultOf(string name, string id, string email, string phone, string address) =>
        name == "" ? "UserInfo_6"
        : id == "" ? "UserInfo_7"
        : id.Length is < 8 or > 15 ? "UserInfo_11"
        : email == "" ? "UserInfo_8"
        : !EmailPattern.IsMatch(email) ? "UserInfo_13"
        : phone == "" ? "UserInfo_9"
        : !PhonePattern.IsMatch(phone) ? "UserInfo_12"
        : address == "" ? "UserInfo_10"
        : null;

    public void OnClickConfirm()
    {
        string id = IDItem.Value.Trim();
        string email = EmailItem.Value.Trim();
        string phone = PhoneItem.Value.Trim();
        string address = AddrItem.Value.Trim();
        if (FaultOf(NameItem.Value.Trim(), id, email, phone, address) is { } fault)
        {
            UIPopupTips.ShowLocalized(fault);
            return;
        }

        StartRoutine(ref _posting, ReqReportUserInfo(ProfileService.Submit(id, email, phone, address)));
    }

    private IEnumerator ReqReportUserInfo(Task<ProfileService.Answer> post)
    {
        UIScreenLock.Add(this, ProfileService.TimeOutSeconds);
        yield return new TaskOperation(post);
        UIScreenLock.Remove(this);
        switch (post.Result)
        {
            case ProfileService.Answer.Accepted:
                SelfPlayerInfo.Instance.ReqReportUserInfo();
                Close();
                break;
            case ProfileService.Answer.Invalid:
                UIPopupTips.Show("Data input invalid!");
                break;
            case ProfileService.Answer.Unreachable:
                UIPopupTips.ShowLocalized("Login_11");
                break;
        }
    }
}
