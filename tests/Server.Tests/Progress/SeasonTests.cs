/*
 * Tests what follows from the calendar and the rating: the season's closing payment, the season
 * and weekly awards, the ranking, and logins under a wrong clock. ChangeTables moves the start of
 * the second season back, which leaves a gap between the two; ToApril leads into that gap and 30
 * more days into season 2. Several tests run for a player on line and for one who is away, since
 * the change reaches them by different ways.
 */
namespace Vexmoor.Server.Tests;

public sealed class SeasonTests() : ServerTest(new TestServerOptions { ChangeTables = LeaveAprilFree })
{
    private static readonly TimeSpan ToApril = TimeSpan.FromDays(60);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASeasonsEndIsPaidOnce_AndTheNextIsAnnouncedOnce(bool staysOnLine)
    {
        ScriptedPlayer ann = Server.Join("Ann");
        // The peak is followed by a lower rating, so the reply must name the best of the season,
        // 1250, and not the last.
        Server.Change(ann.Id, player => player.SetRating(1250));
        Server.Change(ann.Id, player => player.SetRating(1010));

        Pass(ToApril);
        // Read after the clock has moved and before the claim, so the difference of 600 comes from
        // the claim alone.
        long candy = Server.CountOf(ann.Id, "candy");
        var request = new CSReqRankSeasonEval { Index = ann.Take<CSNtfRankSeasonEval>().Single().Index };
        CSRspRankSeasonEval first = ann.Ask<CSRspRankSeasonEval>(request);

        // NewIndex is 0 because no season runs in the gap, while the rating to begin the next one
        // with, 800, is already known.
        Assert.Equal((1u, 0u, 800u, 1250u), (first.OldIndex, first.NewIndex, first.NewInitMMR, first.OldMaxMMR));
        // Asking again is no error, but the awards are empty.
        Assert.Empty(ann.Ask<CSRspRankSeasonEval>(request).Awards);
        Assert.Equal(candy + 600, Server.CountOf(ann.Id, "candy"));
        Assert.Equal(RESULT.FAIL, ann.Try(new CSReqRankSeasonEval { Index = 2 }));

        Pass(TimeSpan.FromDays(30));
        Assert.Equal(2u, ann.Take<CSNtfOffSeasonToNewSeason>().Single().Id);
        CSDTStat stat = ann.LogIn().Stat;
        Assert.Equal((1250u, 800u), (stat.SeasonInfo[1].MaxMMR, stat.SeasonInfo[2].MaxMMR));
        Assert.Empty(ann.Take<CSNtfOffSeasonToNewSeason>());
        Assert.Empty(ann.Take<CSNtfRankSeasonEval>());

        // A player who is away logs out before the clock moves and logs in after it, so the change
        // has to be caught up at login.
        void Pass(TimeSpan span)
        {
            if (!staysOnLine)
            {
                ann.LogOut();
            }

            Server.MoveClock(span);
            if (!staysOnLine)
            {
                ann.LogIn();
            }
        }
    }

    [Fact]
    public void EachSeasonsAwardNeedsBothGoals_AndComesOnce()
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        ReachBothGoals();
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, ann.Try(new CSReqGetSeasonAward()));
        Assert.True(ann.LogIn().Season.SeasonAwarded);

        Server.MoveClock(ToApril + TimeSpan.FromDays(30));
        // The tuple is evaluated from the left: LogIn runs first, and ann.Login then refers to
        // that same new login.
        Assert.Equal((0u, false), (ann.LogIn().Season.SeasonTaskProgress, ann.Login.Season.SeasonAwarded));
        ReachBothGoals();

        // Tries the claim with neither goal, then with ten matches but too low a rating, and then
        // with both. Starting at 100 keeps ten fourth places from reaching the rating goal.
        void ReachBothGoals()
        {
            Server.Change(ann.Id, player => player.SetRating(100));
            for (int i = 0; i < 10; i++)
            {
                Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetSeasonAward()));
                ann.PlayMatch(4, PVPMODE.VEXMOOR_RANK);
            }

            Assert.Equal(10u, ann.Take<CSNtfSeasonTaskProgress>()[^1].CurrTaskProgress);
            Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetSeasonAward()));
            Server.Change(ann.Id, player => player.SetRating(600));
            Assert.NotEmpty(ann.Ask<CSRspGetSeasonAward>(new CSReqGetSeasonAward()).Awards);
        }
    }

    [Fact]
    public void TheWeeklyAwardComesOnceAWeek()
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        // The claim is refused after 0, 1 and 2 matches and granted after the third.
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(RESULT.FAIL, ann.Try(new CSReqGetMeleeAward()));
            ann.PlayMatch(1, PVPMODE.MELEE);
        }

        Assert.NotEmpty(ann.Ask<CSRspGetMeleeAward>(new CSReqGetMeleeAward()).Awards);
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, ann.Try(new CSReqGetMeleeAward()));
        Server.MoveClock(TimeSpan.FromDays(7));
        // ann.Login still holds the reply from before the clock moved, so the new week is one
        // above it.
        Assert.Equal(ann.Login.Extra.WeekIndex + 1, ann.Take<CSNtfWeekIndex>().Single().WeekIndex);
        Assert.Equal((0u, false), (ann.LogIn().Melee.Progress, ann.Login.Melee.GetAward));
    }

    // A rating of 0 has no place at all. With 1 the player is 61st, outside the 50 rows sent, and
    // learns the place only from Rank.
    [Theory]
    [InlineData(0u, 0)]
    [InlineData(1u, 61)]
    [InlineData(9000u, 1)]
    public void TheRankingHasFiftyPlacesAndThePlayers(uint rating, int place)
    {
        ScriptedPlayer ann = Server.Join("Ann");
        Server.Change(ann.Id, player => player.SetRating(rating));

        CSRspGetNumRank ranking = ann.Ask<CSRspGetNumRank>(new CSReqGetNumRank());

        Assert.Equal(place, ranking.Rank);
        Assert.Equal(Enumerable.Range(1, 50), ranking.Items.OrderByDescending(row => row.Number).Select(row => row.Rank));
    }

    [Fact]
    public void WhoHasBeenAwaySinceTheLastSeasonIsNoRivalInThisOne()
    {
        (ScriptedPlayer ann, ScriptedPlayer bob) = (Server.Join("Ann"), Server.Join("Bob"));
        Server.Change(bob.Id, player => player.SetRating(9000));
        Assert.Equal(bob.Id, ann.Ask<CSRspGetNumRank>(new CSReqGetNumRank()).Items[0].Id);
        bob.LogOut();
        Server.MoveClock(ToApril + TimeSpan.FromDays(30));

        // Bob's 9000 belongs to season 1. His account stays in that season until he logs in, so he
        // must not lead the new one.
        Assert.DoesNotContain(ann.Ask<CSRspGetNumRank>(new CSReqGetNumRank()).Items, row => row.Id == bob.Id);
        CSRspPlayerDetailInfo profile = ann.Ask<CSRspPlayerDetailInfo>(new CSReqPlayerDetailInfo { IdUsrName = bob.Id });
        Assert.Equal(1u, profile.Base.CurRankSeason);
        Assert.Equal([1u], profile.Stat.SeasonInfo.Keys);

        bob.LogIn();
        profile = ann.Ask<CSRspPlayerDetailInfo>(new CSReqPlayerDetailInfo { IdUsrName = bob.Id });
        Assert.Equal(2u, profile.Base.CurRankSeason);
        Assert.Equal(profile.Base.MMR, profile.Stat.SeasonInfo[2].MaxMMR);
    }

    [Theory]
    [InlineData(3000)]
    [InlineData(-3000)]
    public void ALoginWithAWrongClockStopsNoDaysAndTurnsNoWeekBack(int days)
    {
        ScriptedPlayer ann = Server.Join("Ann", level: 4);
        uint rating = Server.Read(ann.Id, player => player.Account.Rating);
        ann.PlayMatch(1, PVPMODE.MELEE);
        // Going ahead first may change the rating by rightly ending seasons, so it is read again
        // there and only the way back must leave it alone. Going back first must not even reset
        // the weekly progress.
        if (days > 0)
        {
            Login(days);
            rating = Server.Read(ann.Id, player => player.Account.Rating);
            Login(-days);
        }
        else
        {
            Login(days);
            Login(-days);
            Assert.Equal(1u, ann.Login.Melee.Progress);
        }

        Assert.Equal(rating, Server.Read(ann.Id, player => player.Account.Rating));
        ann.Hall.Notices.Clear();
        Server.MoveClock(TimeSpan.FromDays(1));
        Server.MoveClock(TimeSpan.FromDays(7));
        // One day notice for each move of the clock, even for the one of seven days, and one week
        // notice. The day changes must work again after the wrong clock.
        Assert.Equal(2, ann.Take<CSNtfPassDayBody>().Count);
        Assert.Single(ann.Take<CSNtfPassWeekBody>());

        void Login(int wrongDays)
        {
            ann.LogOut();
            Server.MoveClock(TimeSpan.FromDays(wrongDays));
            ann.LogIn();
        }
    }

    // Changes a clone and puts it in place of the table, so the message that Get returned keeps
    // its date.
    internal static void LeaveAprilFree(Tables tables)
    {
        SeasonInfo seasons = tables.Get<SeasonInfo>().Clone();
        seasons.Datas[1].BeginDate = "2026-05-01";
        tables.Replace(seasons);
    }
}
