/*
 * Checks server time, durations and dates against a clock that the tests set by hand. The
 * constructor installs the clock and then sets the server's time to Sync, from where it runs on as
 * the clock is moved. Expected times of day are eight hours ahead of UTC, so Sync reads 20:26:40.
 */
namespace Vexmoor.Client.Tests;

public sealed class TimeTests : ClientTest
{
    /// <summary>Sunday, 13 September 2020, 12:26:40 UTC.</summary>
    private const long Sync = 1_600_000_000;

    private readonly TestClock _clock = new();

    public TimeTests()
    {
        Util.Clock = _clock;
        Util.SetSvrUtcTime(Sync);
    }

    [Fact]
    public void ServerTimeFollowsTheDevicesClockButNotItsZone()
    {
        _clock.Now += TimeSpan.FromSeconds(2.9);
        _clock.Hours = 9;
        // The 2.9 seconds are cut to 2, and a moment equal to the current second gives -1 as its
        // passed time.
        Assert.Equal((Sync + 2, -1), (Util.GetSvrUtcTime(), Util.GetSvrPassUtcTime(Sync + 2)));
        Assert.Equal("20:27", Util.GetTimeDateFormat(Sync + 20));
    }

    [Theory]
    [InlineData(0, 4, "0 s")]
    [InlineData(3600, 4, "1 h 0 min 0 s")]
    [InlineData(90061, 2, "1 d 1 h")]
    [InlineData(61, 0, "1 min")]
    public void ADurationBeginsWithItsLargestUnit(uint seconds, int parts, string expected) =>
        Assert.Equal(expected, Plain(Util.TimeToString(seconds, parts)));

    /// <summary>
    /// A limit still belongs to the smaller unit: 60 stays in seconds and 3600 in minutes. What is
    /// left over is dropped, so 25 hours give "1 d".
    /// </summary>
    [Theory]
    [InlineData(60, "60 s")]
    [InlineData(61, "1 min")]
    [InlineData(3600, "60 min")]
    [InlineData(90000, "1 d")]
    public void ARemainderHasOneUnit(long seconds, string expected) => Assert.Equal(expected, Plain(Util.GetTimeRemain(seconds)));

    /// <summary>
    /// At 23 hours the moment lies on the day before: the long form still gives only the time,
    /// while the short one adds the weekday.
    /// </summary>
    [Theory]
    [InlineData(1, "19:26 | 19:26", "19:26 | 19:26")]
    [InlineData(23, "21:26 | Saturday 21:26", "21:26 | 星期六 21:26")]
    [InlineData(48, "Friday 20:26 | 2020.09.11", "星期五 20:26 | 2020.09.11")]
    [InlineData(240, "Thursday, September 3, 2020 20:26 | 2020.09.03", "2020年9月3日 20:26 | 2020.09.03")]
    public void APastMomentIsShownMoreFullyTheOlderItIs(int hoursAgo, string english, string chinese)
    {
        // Dates follow the language of the machine, not the one that the player chose.
        bool isChinese = Device.Language is SystemLanguage.Chinese or SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional;
        long then = Sync - hoursAgo * 3600;

        Assert.Equal(isChinese ? chinese : english, $"{Util.GetTimeString(then)} | {Util.GetShortTimeString(then)}");
    }

    [Fact]
    public void DatesOfTablesAreUtcAndAMalformedOneMeansNow()
    {
        Assert.Equal(new DateTime(2020, 5, 1, 20, 0, 0), Utility.ToDate("2020-05-01 12:00:00"));
        Assert.Equal(new DateTime(2021, 1, 1, 8, 0, 0), Utility.ToDateByDayAddOneDay("2020-12-31"));
        // Missing seconds, a 31st of April and a doubled space each yield the device clock's
        // present, which is in 2031 and not at Sync.
        Assert.All(["2020-05-01 12:00", "2020-04-31 00:00:00", "2020-05-01  12:00"], text =>
            Assert.Equal(_clock.GetLocalNow().DateTime, Utility.ToDate(text)));
    }

    [Theory]
    [InlineData(1_900_000_000_000, 9999)]
    [InlineData(long.MinValue, 1970)]
    public void ATimestampOutOfRangeGivesTheNearestDate(long timestamp, int year)
    {
        Util.SetSvrUtcTime(1_900_000_000);

        Assert.Equal(year, Util.GetSvrDateTime(timestamp).Year);
    }

    private static string Plain(string text) => text.Replace('\u00A0', ' ').Trim();

    private sealed class TestClock : TimeProvider
    {
        public DateTimeOffset Now = new(2031, 1, 1, 0, 0, 0, TimeSpan.Zero);
        public int Hours = 8;

        /// <summary>
        /// Built anew at each read, so a change of Hours takes effect at once.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.CreateCustomTimeZone("Test", TimeSpan.FromHours(Hours), null, null);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
