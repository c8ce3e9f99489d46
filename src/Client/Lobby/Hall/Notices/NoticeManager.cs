namespace Vexmoor.Client;

/// <summary>The server's announcements: those of the notice board, and the pictures that pop up after the login.</summary>
public sealed class NoticeManager : AccountManager<NoticeManager>
{
    private const string ReadKeyPrefix = "_notice_read_";

    private readonly List<CSDTNotice> _notices = [];

    /// <summary>A notice came, went or was read.</summary>
    public event Action? DataChgDlg;

    /// <summary>The notice window has opened by itself since the login.</summary>
    public bool IsShow { get; set; }

    /// <summary>The notices on the board that the player has not read.</summary>
    public int GetNoticeRedCount => GetNotices().Count(notice => !IsRead(notice));

    public static bool IsRead(CSDTNotice notice) => AccountProfile.GetProfileInt(ReadKeyPrefix + notice.Id, 0) >= 1;

    /// <summary>A title, content or label of the notice in the player's language.</summary>
    public static string TextOf(CSDTNotice notice, string text) => notice.Flag != 0 ? Localization.GetText(text) ?? "" : text;

    public override void OnLogin(CSRspLogin login) => InitLoginNotice(login.Notice);

    public override void Clear()
    {
        _notices.Clear();
        IsShow = false;
    }

    public void InitLoginNotice(CSDTNoticeInfo? info)
    {
        _notices.Clear();
        _notices.AddRange(info?.Data.Where(IsCurrent) ?? []);
        foreach (CSDTNotice notice in _notices.Where(notice => notice.ContentType == NOTICECONTENTTYPE.NOTICECONTENT_PICTURE))
        {
            FetchPicture(notice);
        }

        NotifyDataChange();
    }

    public void NotifyDataChange() => Guarded.Call(DataChgDlg);

    public void MarkRead(CSDTNotice notice)
    {
        if (IsRead(notice))
        {
            return;
        }

        AccountProfile.SetProfileInt(ReadKeyPrefix + notice.Id, 1);
        AccountProfile.Save();
        NotifyDataChange();
    }

    /// <summary>The board, newest first.</summary>
    public List<CSDTNotice> GetNotices() => [.. OpenNotices().Where(notice => !IsPopup(notice))];

    /// <summary>The board's copy of <paramref name="notice"/>, else its first; none for an empty board.</summary>
    public CSDTNotice? GetCurrentNotice(CSDTNotice? notice, out List<CSDTNotice> listNotices)
    {
        listNotices = GetNotices();
        return listNotices.Find(listed => listed.Id == notice?.Id) ?? listNotices.FirstOrDefault();
    }

    /// <summary>The pop-up notices that have an end time and whose picture is here, newest first. Missing pictures are fetched.</summary>
    public List<CSDTNotice> GetPopupNotices() =>
        [.. OpenNotices().Where(notice => IsPopup(notice) && notice.EndTime != 0 && FetchPicture(notice))];

    private static bool IsCurrent(CSDTNotice notice) => notice.EndTime == 0 || notice.EndTime >= Util.GetSvrUtcTime();

    private static bool IsPopup(CSDTNotice notice) => notice.ShowType == NOTICESHOWTYPE.NOTICESHOW_POP;

    private static bool FetchPicture(CSDTNotice notice) =>
        notice.PicUrl != "" && UINetRawImage.CheckFileInLocal(Util.ProcessLagUrl(notice.PicUrl), bDown: true);

    private IEnumerable<CSDTNotice> OpenNotices() =>
        _notices.Where(notice => notice.NoticeType == NOTICETYPE.NOTICETYPE_OPEN && IsCurrent(notice))
            .OrderByDescending(notice => notice.Id);

    [CsTcpMsgCallback(CSMsgID.NTF_NOTICE)]
    private void OnAddNotice(CSTcpMsg msg)
    {
        if (msg.Ntf.Notice?.NoticeInfo is not { } info)
        {
            return;
        }

        foreach (CSDTNotice notice in info.Data.Where(notice => notice.NoticeType == NOTICETYPE.NOTICETYPE_OPEN))
        {
            _notices.RemoveAll(held => held.Id == notice.Id && IsPopup(held) == IsPopup(notice));
            _notices.Add(notice);
        }

        NotifyDataChange();
    }

    [CsTcpMsgCallback(CSMsgID.NTF_REMOVE_NOTICE)]
    private void OnRemoveNotice(CSTcpMsg msg)
    {
        if (msg.Ntf.RemoveNotice is { } removed)
        {
            _notices.RemoveAll(notice => notice.Id == removed.Id);
            NotifyDataChange();
        }
    }
}
