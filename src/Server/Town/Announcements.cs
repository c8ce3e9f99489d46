/*
 * Keeps the operator's notices and marquees in a stored Board and joins the notices to those of
 * the NoticeInfo table. Players get them by two routes: Fill puts the full current lists into the
 * login answer, and the console commands push single changes through TellAll to those who are
 * online. A command changes the Board first and tells the players afterwards. Ended entries are
 * filtered out on reading, and cleared from the Board when the next one of their kind is added.
 */
namespace Vexmoor.Server;

/// <summary>The notices and marquees that every player gets: at the login, and at once when the operator gives or withdraws one.</summary>
internal sealed class Announcements(World world, Tables tables, Calendar calendar, PublicFiles files)
{
    private const string PictureFolder = "Res/NotVer";

    /// <summary>A game asks for the picture of its language.</summary>
    private static readonly string[] Languages = ["en", "zh_CN"];

    private Board Given => world.Get<Board>();

    /// <summary>
    /// The table's notices without the withdrawn ones, then the operator's own. The test of the end
    /// covers both: 0 has no end, and a notice still counts during the very second of its EndTime.
    /// </summary>
    private IEnumerable<CSDTNotice> CurrentNotices =>
        tables.Get<NoticeInfo>().Datas.Where(shipped => !Given.Withdrawn.Contains(shipped.Id))
            .Concat(Given.Notices.Select(NoticeOf))
            .Where(notice => notice.EndTime == 0 || notice.EndTime >= calendar.Seconds);

    private IEnumerable<Marquee> CurrentMarquees => Given.Marquees.Where(marquee => marquee.End >= calendar.Seconds);

    private static CSDTNotice NoticeOf(Notice notice) => new()
    {
        Id = notice.Id,
        Title = notice.Title,
        Content = notice.Text,
        PicUrl = notice.Picture,
        SkipUrl = notice.Link,
        EndTime = notice.End,
        NoticeType = NOTICETYPE.NOTICETYPE_OPEN,
        ShowType = notice.Picture == "" ? NOTICESHOWTYPE.NOTICESHOW_DEFAULT : NOTICESHOWTYPE.NOTICESHOW_POP,
        ContentType = notice.Picture == "" ? NOTICECONTENTTYPE.NOTICECONTENT_TEXT : NOTICECONTENTTYPE.NOTICECONTENT_PICTURE,
    };

    [Hears]
    private void Fill(Player player, LoggingIn login)
    {
        login.Answer.Notice = new CSDTNoticeInfo { Data = { CurrentNotices } };
        login.Answer.Marquee = new CSDTMarquee
        {
            Items =
            {
                CurrentMarquees.Select(marquee => new CSDTMarqueeItem
                {
                    Id = marquee.Id, Content = marquee.Text, StartTime = marquee.Start, EndTime = marquee.End, Frequency = marquee.Interval,
                }),
            },
        };
    }

    /// <summary>
    /// Without a span the end is stored as 0, so the notice stays until it is withdrawn.
    /// </summary>
    [Command("notice", "puts a notice on the board, for good or for a time: notice Hello \"Have fun\" +3d")]
    private string Post(string title, string text, string? span = null) =>
        Add(new Notice(Given.NextId++, title, text, "", "", span == null ? 0 : EndOf(span)));

    [Command("popup", "shows a picture of Public/Res/NotVer after the login: popup sale.png +3d, for sale_en.png and sale_zh_CN.png")]
    private string PopUp(string picture, string span, string link = "")
    {
        string ending = Path.GetExtension(picture);
        // For sale.png this looks for sale_en.png and sale_zh_CN.png, and one missing language is
        // enough to refuse the command. The notice itself keeps the plain name sale.png.
        string[] missing = [.. Languages.Select(language => $"{Path.ChangeExtension(picture, null)}_{language}{ending}")
            .Where(name => !files.Has($"{PictureFolder}/{name}"))];
        return missing is []
            ? Add(new Notice(Given.NextId++, picture, "", picture, link, EndOf(span)))
            : throw ServerConsole.Wrong(
                $"There is no {string.Join(" and no ", missing)} in {Path.Combine(files.Folder, PictureFolder)}.");
    }

    [Command("marquee", "scrolls a line across the screens for a time, every so many seconds: marquee \"Back soon\" +10m 60")]
    private string Scroll(string text, string span = "+10m", uint seconds = 60)
    {
        var marquee = new Marquee(Given.NextId++, text, calendar.Seconds, EndOf(span), seconds);
        // The exact opposite of the test in CurrentMarquees, so this drops only what players are
        // no longer given and keeps the stored list from growing.
        Given.Marquees.RemoveAll(old => old.End < calendar.Seconds);
        Given.Marquees.Add(marquee);
        TellAll(new CSNtfMarquee
        {
            Id = marquee.Id, Content = text, StartTime = marquee.Start, EndTime = marquee.End, Frequency = seconds,
        });
        return $"Marquee {marquee.Id} is running.";
    }

    [Command("notices", "lists the notices and marquees")]
    private string List() => string.Join('\n', CurrentNotices.Select(notice => $"{notice.Id,5}  notice   {TitleOf(notice)}")
        .Concat(CurrentMarquees.Select(marquee => $"{marquee.Id,5}  marquee  {marquee.Text}"))
        .DefaultIfEmpty("There are none."));

    [Command("withdraw", "takes a notice or a marquee away")]
    private void Withdraw(uint id)
    {
        // Marquees and the operator's notices draw their ids from the same counter, so an id
        // cannot mean one of each, and the marquees can be tried first.
        if (Given.Marquees.RemoveAll(marquee => marquee.Id == id) > 0)
        {
            TellAll(new CSNtfRemoveMarquee { Id = id });
            return;
        }

        // This searches the current notices, so one that has ended or is already withdrawn is
        // reported as missing.
        if (!CurrentNotices.Any(notice => notice.Id == id))
        {
            throw ServerConsole.Wrong($"There is no notice or marquee {id}; 'notices' lists them.");
        }

        // When the operator's list has no such id, the notice came from the table. The table is
        // not changed; the id is remembered, and CurrentNotices leaves it out from then on.
        if (Given.Notices.RemoveAll(notice => notice.Id == id) == 0)
        {
            Given.Withdrawn.Add(id);
        }

        TellAll(new CSNtfRemoveNotice { Id = id });
    }

    /// <summary>A shipped notice names texts.</summary>
    private string TitleOf(CSDTNotice notice) =>
        tables.Get<ServerTextInfo>().Datas.FirstOrDefault(text => text.Key == notice.Title)?.Languages.FirstOrDefault() ?? notice.Title;

    private string Add(Notice notice)
    {
        // An end of 0 lies before any present time, so without the first test notices meant to
        // stay for good would be deleted here.
        Given.Notices.RemoveAll(old => old.End != 0 && old.End < calendar.Seconds);
        Given.Notices.Add(notice);
        TellAll(new CSNtfNotice { NoticeInfo = new CSDTNoticeInfo { Data = { NoticeOf(notice) } } });
        return $"Notice {notice.Id} is up.";
    }

    /// <summary>
    /// Turns a span into an absolute second: +10m gives the present plus 600. A span that SpanOf
    /// cannot read stops the command with the hint.
    /// </summary>
    private long EndOf(string span) => calendar.Seconds
        + (long)(ServerConsole.SpanOf(span) ?? throw ServerConsole.Wrong("Write the time as +3d, +5h, +10m or +30s.")).TotalSeconds;

    /// <summary>
    /// Reaches only players who are online; the others get the current state from Fill at their
    /// next login.
    /// </summary>
    private void TellAll(Google.Protobuf.IMessage news)
    {
        foreach (Player player in world.Online)
        {
            player.Notify(news);
        }
    }

    /// <param name="Picture">Only a pop-up has one.</param>
    /// <param name="End">0 for none.</param>
    private sealed record Notice(uint Id, string Title, string Text, string Picture, string Link, long End);

    private sealed record Marquee(uint Id, string Text, long Start, long End, uint Interval);

    [Stored("announcements")]
    private sealed class Board
    {
        /// <summary>Never used twice, since players remember by id what they have read. Lower ids belong to the table.</summary>
        public uint NextId { get; set; } = 1000;

        public List<Notice> Notices { get; } = [];

        public List<Marquee> Marquees { get; } = [];

        /// <summary>Notices of the table that the operator has taken away.</summary>
        public List<uint> Withdrawn { get; } = [];
    }
}
