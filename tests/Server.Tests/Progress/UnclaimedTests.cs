/*
 * Tests that rewards which were earned but not claimed arrive by mail when their week or season is
 * over, and only once. The constructor joins Ann, EarnAll gives her something to claim in each
 * area, and Turn moves the clock with her on line or away. Letters then shows what the server has
 * put into her mailbox.
 */
using static Vexmoor.Protocol.PVPMODE;

namespace Vexmoor.Server.Tests;

/// <summary>The server starts on the Wednesday of week 6 of season 1. 60 days later is an off season.</summary>
public sealed class UnclaimedTests : ServerTest
{
    private const string Pass = "Mail_Unclaimed_Pass", Week = "Mail_Unclaimed_Week", Season = "Mail_Unclaimed_Season";
    private const uint DailyMatch = 1001, WeekProgress = 1010, Week6Race = 1161;

    private readonly ScriptedPlayer _ann;

    public UnclaimedTests()
        : base(new TestServerOptions { ChangeTables = SeasonTests.LeaveAprilFree }) => _ann = Server.Join("Ann", level: 4);

    /// <summary>
    /// Reads the mailbox anew at each use, so it shows the state after the latest Turn. The filter
    /// on the title keeps other mail out of the comparisons.
    /// </summary>
    private List<CSDTMail> Letters => Server.Read(_ann.Id, player =>
        player.Get<Mailbox>().Mails.FindAll(mail => mail.Title.StartsWith("Mail_Unclaimed", StringComparison.Ordinal)));

    [Theory]
    [InlineData(7, false, Pass, Week)]
    [InlineData(7, true, Pass, Week)]
    [InlineData(60, false, Pass, Week, Season)]
    [InlineData(60, true, Pass, Week, Season)]
    [InlineData(150, false, Pass, Week, Season)]
    public void WhatWasEarnedAndNotClaimedComesByMailOnce(int days, bool staysOnLine, params string[] expected)
    {
        EarnAll();
        Turn(days, staysOnLine);
        Assert.Equal(expected, Letters.Select(mail => mail.Title));

        // By now at least 97 days have passed, so the season's letter is due in all cases. The
        // exact list also shows that no letter came a second time.
        Turn(90, staysOnLine);
        Assert.Equal([Pass, Week, Season], Letters.Select(mail => mail.Title));
        // Cutting off the prefix turns a name such as "item_candy" into "candy".
        Assert.Equal(["50 stars", "20 coins", "200 candy", "1 crown-frame", "500 candy"], Letters.SelectMany(mail => mail.Awards)
            .Select(award => $"{award.Count} {Server.Tables.Item(award.Id)!.Name["item_".Length..]}"));
        _ann.Do(new CSReqGetMailAward());
        Assert.Equal(1, Server.CountOf(_ann.Id, "crown-frame"));
    }

    [Fact]
    public void WhoHasClaimedGetsNoMail()
    {
        EarnAll();
        _ann.Do(new CSReqGetMeleeAward());
        _ann.Do(new CSReqGetSeasonAward());
        _ann.Do(new CSReqGetPassportTaskAward { Id = WeekProgress });
        Turn(90, staysOnLine: false);
        Assert.Empty(Letters);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AMatchThatEndsInTheNextWeekCountsForThatWeek(bool staysOnLine)
    {
        WinWildWeek();
        _ann.Do(new CSReqPvp { Mode = MELEE });
        _ann.EnterMatch();
        if (!staysOnLine)
        {
            _ann.LogOut();
        }

        // The week changes while the fourth match is still running. The three earlier wins go into
        // the letter for the old week, and the late win is the first of the new one, so Progress
        // is 1.
        Server.MoveClock(TimeSpan.FromDays(7));
        _ann.EndMatch(place: 1);

        CSRspLogin login = _ann.LogIn();
        Assert.Equal([Week], Letters.Select(mail => mail.Title));
        Assert.Equal((1u, false), (login.Melee.Progress, login.Melee.GetAward));
        Assert.Equal((1u, true), (login.Stat.CompetitionCntDaily, login.Extra.DailyFirstWin));
        _ann.Do(new CSReqGetPassportTaskAward { Id = DailyMatch });
    }

    private void WinWildWeek()
    {
        for (int i = 0; i < 3; i++)
        {
            _ann.PlayMatch(1, MELEE);
        }
    }

    private void EarnAll()
    {
        WinWildWeek();
        for (int i = 0; i < 10; i++)
        {
            _ann.PlayMatch(4, VEXMOOR_RANK);
        }

        // The rating is set after the matches, because each of them would change it.
        Server.Change(_ann.Id, player => player.SetRating(600));
        Server.Give(_ann.Id, "task-card");
        _ann.Do(new CSReqUsePassportTaskCard { Id = Week6Race });
    }

    /// <summary>
    /// Someone who is away logs out before the clock moves and finds the change at the next login.
    /// Someone on line lives through it without a new login.
    /// </summary>
    private void Turn(int days, bool staysOnLine)
    {
        if (!staysOnLine)
        {
            _ann.LogOut();
        }

        Server.MoveClock(TimeSpan.FromDays(days));
        if (!staysOnLine)
        {
            _ann.LogIn();
        }
    }
}
