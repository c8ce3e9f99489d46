/*
 * Builds notices by hand and feeds them to the notice manager in place of a server's answer, then
 * opens the screen that shows them. The data has to be handed over before the screen opens; the
 * refused login is the exception, as it passes its notice straight to the pop-up.
 */
namespace Vexmoor.Workbench;

/// <summary>The server's announcements: the board, a pop-up picture, and the reason for a refused login.</summary>
public sealed class NoticesScene : HallScene
{
    private const string PictureName = "fair.png";

    /// <summary>
    /// The third text holds a backslash followed by an n, not a real line break, and a link tag.
    /// </summary>
    public void Board() => ShowBoard(
        Notice(1, "Welcome to the fair", "Fair", 0, "Play a match to begin."),
        Notice(2, "A new season", "Season", 2, "Ranks start afresh."),
        Notice(3, "Lantern night", "New", 1,
            "The stalls stay open late this week.\\nEvery first win brings twice the candy. "
            + "<a href=\"https://fair.example\">All about it</a>"));

    public void Picture() => ShowBoard(WithPicture(Notice(1, "Lantern night", "New", 1, "The stalls stay open late this week.")));

    /// <summary>
    /// Without arguments the array is empty, so the board opens on a list with no entries.
    /// </summary>
    public void Empty() => ShowBoard();

    public void PopUp()
    {
        CSDTNotice notice = WithPicture(Notice(1, "", "", 0, ""));
        // Overrides the show type that Notice leaves at its default, and must do so before the
        // notice is handed to the manager.
        notice.ShowType = NOTICESHOWTYPE.NOTICESHOW_POP;
        NoticeManager.Instance.InitLoginNotice(new CSDTNoticeInfo { Data = { notice } });
        UIPopupActPage.Show();
    }

    public void RefusedLogin() => UIPopupLoginNotice.Show(
        [Notice(1, "Suspended", "", 0, "This account has broken the rules of the chat. <a href=\"https://fair.example\">The rules</a>")],
        bQuit: false, RESULT.ACCOUNT_FROZED);

    private static void ShowBoard(params CSDTNotice[] notices)
    {
        NoticeManager.Instance.InitLoginNotice(new CSDTNoticeInfo { Data = { notices } });
        UIHallActNotice.OpenUI();
    }

    /// <summary>
    /// Makes an open text notice that starts now and ends 1000 seconds later, so it is current
    /// while the scene is shown.
    /// </summary>
    private static CSDTNotice Notice(uint id, string title, string label, uint labelType, string content) => new()
    {
        Id = id, Title = title, Label = label, LabelType = labelType, Content = content, NoticeType = NOTICETYPE.NOTICETYPE_OPEN,
        ContentType = NOTICECONTENTTYPE.NOTICECONTENT_TEXT, Ts = Util.GetSvrUtcTime(), EndTime = Util.GetSvrUtcTime() + 1000,
    };

    // As if it had been downloaded.
    private static CSDTNotice WithPicture(CSDTNotice notice)
    {
        // The file on disk and PicUrl are both derived from PictureName; change one alone and the
        // notice names a picture that was not put there.
        string path = FileDownloadMgr.Instance.BaseSavePath + FileDownloadMgr.NotVerFolder + Util.ProcessLagUrl(PictureName);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.Copy(ContentSources.PathOf("sprites/art/season-1.png"), path, overwrite: true);
        notice.ContentType = NOTICECONTENTTYPE.NOTICECONTENT_PICTURE;
        notice.PicUrl = PictureName;
        return notice;
    }
}
