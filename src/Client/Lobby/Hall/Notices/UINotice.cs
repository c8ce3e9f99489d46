/*
 * Draws the notice board and keeps it in step with NoticeManager while the component is enabled.
 * InitUI and a tap on a title both lead to Pick, which asks the manager for the notice to show,
 * draws it if it is a different object, and then redraws the column of titles. Marking a notice as
 * read can raise DataChgDlg, so Pick may run again inside itself; the inner run finds the notice
 * already current and only redraws the titles.
 */
namespace Vexmoor.Client;

/// <summary>The notice board: a column of titles, and the notice that is picked. Showing one marks it as read.</summary>
public sealed class UINotice : Component
{
    public SceneObject TextNoNotice = null!;
    public SceneObject Board = null!;
    public UINoticeButton NoticeButton = null!;
    public ScrollView Page = null!;
    public Text TextHeading = null!;
    public Text TextNotice = null!;
    public UINetRawImage Picture = null!;
    public LayoutElement PictureBox = null!;
    public UIUrlItem GoURL = null!;

    /// <summary>Heads a notice that has no picture of its own.</summary>
    public SceneObject Banner = null!;

    public CSDTNotice? CurrentNoticeData { get; private set; }

    private ViewList<UINoticeButton> Buttons => field ??= new(NoticeButton);

    private ViewList<UIUrlItem> Links => field ??= new(GoURL);

    /// <summary>Keeps the picked notice if it is still on the board.</summary>
    public void InitUI() => Pick(CurrentNoticeData);

    public void OnClickPicNotice()
    {
        if (CurrentNoticeData is { SkipUrl: not "" } notice)
        {
            FunctionSkip.Follow(notice.SkipUrl);
        }
    }

    protected override void OnEnable() => NoticeManager.Instance.DataChgDlg += InitUI;

    protected override void OnDisable() => NoticeManager.Instance.DataChgDlg -= InitUI;

    private void Pick(CSDTNotice? wanted)
    {
        CSDTNotice? notice = NoticeManager.Instance.GetCurrentNotice(wanted, out List<CSDTNotice> notices);
        TextNoNotice.SetActive(notice == null);
        Board.SetActive(notice != null);
        // Compares objects, not ids: a notice that the server sent again under the same id is a
        // new object and is drawn afresh.
        if (notice != null && !ReferenceEquals(notice, CurrentNoticeData))
        {
            // Has to come before MarkRead, whose event calls InitUI; that would otherwise pick the
            // former notice again.
            CurrentNoticeData = notice;
            ShowNotice(notice);
            NoticeManager.Instance.MarkRead(notice);
        }

        // The notice is null only when the list is empty, and then the lambda does not run.
        Buttons.Show(notices, (button, listed) => button.InitUI(listed, listed.Id == notice!.Id, Pick));
    }

    private void ShowNotice(CSDTNotice notice)
    {
        TextHeading.Value = NoticeManager.TextOf(notice, notice.Title);
        TextNotice.Value = UIUrlItem.TakeLinks(NoticeManager.TextOf(notice, notice.Content), out List<string> links);
        TextNotice.SceneObject.SetActive(TextNotice.Value != "");
        Links.Show(links, (item, link) => item.InitUI(link));
        // The box stays hidden until the picture has loaded, so the former notice's picture is not
        // seen under the new text.
        PictureBox.SceneObject.SetActive(false);
        bool hasPicture = notice is { ContentType: NOTICECONTENTTYPE.NOTICECONTENT_PICTURE, PicUrl: not "" };
        Banner.SetActive(!hasPicture);
        if (hasPicture)
        {
            Picture.SetCDNRes(Util.ProcessLagUrl(notice.PicUrl), () =>
            {
                PictureBox.PreferredHeight = Picture.RectTransform.Size.Y;
                // The player may have picked another notice during the load; a late picture then
                // leaves the box hidden.
                PictureBox.SceneObject.SetActive(ReferenceEquals(notice, CurrentNoticeData));
            });
        }

        Page.Content!.AnchoredPosition = Vector2.Zero;
    }
}
