/*
 * Checks rules behind the hall's displays without playing through its windows: the weekly game's
 * opening days, the cutting of chat lines, links in notices, unread counts and marquee times. The
 * first three are plain calls with given values, while the notice and marquee tests log in first
 * and set times relative to Logins.Now.
 */
namespace Vexmoor.Client.Tests;

public sealed class HallRulesTests : ClientTest
{
    /// <summary>
    /// 57,601 seconds are 16:00:01, so the game runs from Friday to Sunday at that time, with both
    /// ends shut. Thursday noon is 28 hours and one second before the start, 100,801 seconds; on
    /// Sunday at 16:00:01 the next start is five days off, 432,000.
    /// </summary>
    [Theory]
    [InlineData("2026-05-14 12:00:00", false, 100_801)]
    [InlineData("2026-05-15 16:00:01", false, 0)]
    [InlineData("2026-05-15 16:00:02", true, 172_799)]
    [InlineData("2026-05-16 10:00:00", true, 108_001)]
    [InlineData("2026-05-17 16:00:01", false, 432_000)]
    [InlineData("2024-01-08 00:00:00", false, 403_201)]
    public void TheWeeklyGameIsOpenStrictlyBetweenItsDays(string now, bool isOpen, int secondsToTheTurn)
    {
        var window = new MeleeWindow(DateTime.Parse(now), BeginDay: 5, EndDay: 7, RefreshSeconds: 57_601);

        Assert.Equal((isOpen, secondsToTheTurn), (window.IsOpen, ((isOpen ? window.End : window.NextBegin) - window.Now).TotalSeconds));
    }

    /// <summary>
    /// Each character measures 10, so 16 fit into 160, and of 26 letters 13 stay beside the three
    /// dots. With the wide full stop at the end 14 stay. Without room a text becomes dots alone,
    /// but an empty one stays empty.
    /// </summary>
    [Theory]
    [InlineData("abcdefghijklmnop", 160, "abcdefghijklmnop")]
    [InlineData("abcdefghijklmnopqrstuvwxyz", 160, "abcdefghijklm...")]
    [InlineData("abcdefghijklmnopqrstuvwxy。", 160, "abcdefghijklmn...")]
    [InlineData("abc", -20, "...")]
    [InlineData("", -20, "")]
    public void AChatLineIsCutToItsRoom(string message, float room, string shown) =>
        Assert.Equal(shown, UIHallMainLastWorldChat.Shorten(message, room, text => 10 * text.Length));

    [Fact]
    public void TheBoardTakesTheLinksOutOfANotice()
    {
        var notice = new CSDTNotice { Content = """Read <a href="https://a.example/r">the rules</a>or <a href="https://b.example"/>.""" };

        Assert.Equal("Read or .", UIUrlItem.TakeLinks(notice.Content, out List<string> links));
        // A link without text gets its address as its label.
        Assert.Equal(["https://a.example/r|the rules", "https://b.example|https://b.example"], links);
    }

    [Fact]
    public void OnlyNoticesThatTheBoardShowsCountAsUnread()
    {
        Logins.LogIn(adjust: login => login.Notice = new CSDTNoticeInfo
        {
            Data =
            {
                new CSDTNotice { Id = 1, NoticeType = NOTICETYPE.NOTICETYPE_OPEN },
                new CSDTNotice { Id = uint.MaxValue, NoticeType = NOTICETYPE.NOTICETYPE_OPEN, EndTime = Logins.Now + 60 },
                new CSDTNotice { Id = 3, NoticeType = NOTICETYPE.NOTICETYPE_STOP },
            },
        });
        // The largest uint comes first, so the order must not treat ids as signed numbers.
        Assert.Equal([uint.MaxValue, 1], NoticeManager.Instance.GetNotices().Select(notice => notice.Id));

        Driver.MoveClock(TimeSpan.FromMinutes(2));
        // Two minutes outlast the EndTime of 60 seconds; the notice without an EndTime still
        // counts.
        Assert.Equal(1, NoticeManager.Instance.GetNoticeRedCount);
    }

    /// <summary>
    /// The end is exclusive: 0 to 30 at every 10 shows at 0, 10 and 20. A frequency of 0 shows
    /// once, and a start 100 seconds ago makes up for no missed showings.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 10, new[] { 0, 10, 20 })]
    [InlineData(0, 4, 0, new[] { 0 })]
    [InlineData(15, 35, 10, new[] { 15, 25 })]
    [InlineData(-100, 15, 10, new[] { 0, 10 })]
    public void AMarqueeShowsAtItsIntervalWithinItsSpan(int start, int end, uint frequency, int[] seconds)
    {
        Logins.LogIn();
        MarqueeMgr.Instance.AddMarquee(1, Logins.Now + start, Logins.Now + end, "Hello", frequency);

        List<int> shown = [];
        for (int second = 0; second < 60; second++)
        {
            shown.AddRange(MarqueeMgr.Instance.GetOnceMarqueeData() == null ? [] : [second]);
            Frames(1, 1.001);
        }

        Assert.Equal(seconds, shown);
    }
}
