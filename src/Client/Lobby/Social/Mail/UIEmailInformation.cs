/*
 * Shows a single letter, found again by its id at every mailbox change so that its read and
 * claimed flags stay current. Opening and closing both refresh the list in UIEmail, which reads
 * ShownId to mark the open row.
 */
namespace Vexmoor.Client;

/// <summary>One letter with its links and gifts. Showing it marks it as read.</summary>
[ResourceConfig("UI/Prefabs/Hall/Email/UIEmailInformation")]
public sealed class UIEmailInformation : UIMenu<UIEmailInformation>
{
    public Text TextEmaliTitle = null!;
    public Text TextDate = null!;
    public ScrollView Page = null!;
    public Text TextEmali = null!;
    public UIUrlItem GoURL = null!;
    public UIEmailAward UIEmailAward = null!;

    private ulong? _id;

    /// <summary>None while no letter is open.</summary>
    public static ulong? ShownId => Existing?._id;

    private static EmailDataMgr Mailbox => EmailDataMgr.Instance;

    private ViewList<UIUrlItem> Links => field ??= new(GoURL);

    public static void OpenUI(CSDTMail emailData) => ShowWith(window =>
    {
        window.InitUI(emailData);
        // Only opening scrolls back to the top; a refresh keeps the reader's place.
        window.Page.Content!.AnchoredPosition = default;
        UIEmail.RefreshIfShown();
    });

    protected override void OnInitialize() => Mailbox.DataChangeDlg += Refresh;

    protected override void OnUninitialize()
    {
        Mailbox.DataChangeDlg -= Refresh;
        // The id must be cleared before the list refreshes, or the list could still take this
        // letter for open.
        _id = null;
        UIEmail.RefreshIfShown();
    }

    private void Refresh()
    {
        if (Mailbox.GetEmailDataById(_id ?? 0) is { } mail)
        {
            InitUI(mail);
        }
        else
        {
            // A letter that has left the mailbox closes its window.
            Close();
        }
    }

    private void InitUI(CSDTMail mail)
    {
        _id = mail.Id;
        if (!mail.IsRead)
        {
            // The answer sets IsRead and raises the change event, which leads back here through
            // Refresh; the flag then stops a second request.
            Mailbox.ReqReadEmail(mail.Id);
        }

        TextEmaliTitle.Value = Words(mail.Title);
        TextDate.Value = new EmailItem(mail).Date;
        TextEmali.Value = UIUrlItem.TakeLinks(Words(mail.Content), out List<string> links);
        TextEmali.SceneObject.SetActive(TextEmali.Value != "");
        Links.Show(links, (row, link) => row.InitUI(link));
        UIEmailAward.InitUI(mail);

        // A nonzero flag means the text is a localization key; empty text is not looked up.
        string Words(string text) => mail.Flag != 0 && text != "" ? Localization.GetTextSimple(text) : text;
    }
}
