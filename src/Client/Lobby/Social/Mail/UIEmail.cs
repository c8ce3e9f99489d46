/*
 * Shows the mailbox as a sorted list and rebuilds it when the window becomes visible, when the
 * mailbox changes, and when UIEmailInformation opens or closes a letter. OpenUI only enters
 * HallEmailState, which in turn calls ShowUI. Claims are sent through EmailDataMgr, and their
 * outcome returns by its change event.
 */
namespace Vexmoor.Client;

/// <summary>The list of letters. The one that is open lies beside it, in a window of its own.</summary>
[ResourceConfig("UI/Prefabs/Hall/Email/UIEmail")]
public sealed class UIEmail : UIMenu<UIEmail>
{
    public ScrollViewFiller ScrollView = null!;
    public SceneObject Letters = null!;
    public SceneObject GoNothing = null!;
    public SceneObject BtnAllAccept = null!;
    public SceneObject NoneOpen = null!;

    private static EmailDataMgr Mailbox => EmailDataMgr.Instance;

    public static void OpenUI(object? arg = null) => HallEmailState.Enter(arg);

    public static void ShowUI() => IsVisable = true;

    /// <summary>Another letter is open, or none.</summary>
    public static void RefreshIfShown() => Existing?.UpdateEmail();

    public void OnAllAccept() => Mailbox.ReqCanGetEmailAward(0);

    public void OnClose() => HallState.GoBack();

    protected override void OnInitialize() => Mailbox.DataChangeDlg += UpdateEmail;

    /// <summary>
    /// The mailbox outlives the window and would go on calling it if the handler stayed.
    /// </summary>
    protected override void OnUninitialize() => Mailbox.DataChangeDlg -= UpdateEmail;

    protected override void OnVisable() => UpdateEmail();

    private void UpdateEmail()
    {
        List<EmailItem> rows = EmailItem.Sorted(Mailbox.GetEmailList());
        GoNothing.SetActive(rows.Count == 0);
        Letters.SetActive(rows.Count > 0);
        // The hint to pick a letter needs letters to pick from, so an empty mailbox shows only
        // GoNothing.
        NoneOpen.SetActive(rows.Count > 0 && UIEmailInformation.ShownId == null);
        BtnAllAccept.SetActive(Mailbox.CheckEmailCanGet());
        ScrollView.ItemsParams = rows;
        ScrollView.RefreshItems();
    }
}
