/*
 * Follows one player, Ann, through the season pass: level awards, buying the pass or levels, tasks
 * and task cards, the star limit, the pass shop and the change of season. Each test puts her into
 * a state with Server.Give or Server.Change, sends requests, and moves the clock to bring on a new
 * day, week or season. Refused requests come before the accepted ones, so the final counts also
 * show that a refusal neither costs nor gives anything.
 */
using static Vexmoor.Protocol.PASSPORTLEVALAWARD;

namespace Vexmoor.Server.Tests;

/// <summary>The server starts on the Wednesday of week 6 of season 1.</summary>
public sealed class PassTests : ServerTest
{
    private const uint DailyMatch = 1001, WeekProgress = 1010, Week6Race = 1161, Week6Place = 1162, Week6Golden = 1163, Week7Race = 1171;
    /// <summary>
    /// These are the ids that CSReqUpgradePassport takes, not task ids.
    /// </summary>
    private const uint PassForDonuts = 5, Bundle = 6, PassWithoutPayment = 2;

    private readonly ScriptedPlayer _ann;

    /// <summary>
    /// xUnit makes a new instance for each test, so every test starts with a newly joined Ann.
    /// </summary>
    public PassTests() => _ann = Server.Join("Ann");

    [Fact]
    public void ALevelsAwardsAreGivenOnce_TheGoldenOnlyWithThePass()
    {
        // Refused for different reasons: level 2 is not reached yet, and the charged track of
        // level 1 needs the pass.
        Assert.Equal(RESULT.FAIL, _ann.Try(Claim(2, LEVELAWARD_FREE)));
        Assert.Equal(RESULT.FAIL, _ann.Try(Claim(1, LEVELAWARD_CHARGE)));
        _ann.Do(Claim(1, LEVELAWARD_FREE));
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(Claim(1, LEVELAWARD_FREE)));

        Server.Give(_ann.Id, "golden-pass");
        // Having the item is not enough; the pass counts only after this request.
        _ann.Do(new CSReqActivatePassport());
        // The free award is already taken, so asking for both tracks gives what is left, and the
        // next claim finds nothing.
        _ann.Do(Claim(1, LEVELAWARD_ALL));
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(Claim(1, LEVELAWARD_CHARGE)));
        Assert.Equal(130, Server.CountOf(_ann.Id, "candy"));
    }

    [Fact]
    public void TheBundleCostsItsReducedPrice_AndBringsItsLevels()
    {
        // One donut short of the reduced price of 680. The 501 given later make 1180, so 500 are
        // left after the purchase.
        Server.Give(_ann.Id, "donuts", 679);
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqUpgradePassport { Id = Bundle }));
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqUpgradePassport { Id = PassWithoutPayment }));

        Server.Give(_ann.Id, "donuts", 501);
        Assert.Equal(680u, _ann.Ask<CSRspUpgradePassport>(new CSReqUpgradePassport { Id = Bundle }).Consumes.Single().Count);
        // From level 1 the bundle's ten levels lead to 11.
        Assert.Equal(11u, _ann.Take<CSNtfUpgradeBattleStage>().Single().Level);
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqUpgradePassport { Id = PassForDonuts }));
        Assert.Equal(PASSPORTTYPE.PASSPORT_ADVANCE_SUPER, _ann.LogIn().Passport.Type);
    }

    [Fact]
    public void TheBundleIsNotSoldWhereFewerLevelsAreLeft()
    {
        // The donuts match the price exactly, so it is the level and not the money that stops the
        // sale: the stars bring Ann too near the top for ten more levels. The plain pass brings
        // none and is still sold.
        Server.Give(_ann.Id, "donuts", 680);
        Server.Give(_ann.Id, "stars", 4000);
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqUpgradePassport { Id = Bundle }));
        _ann.Do(new CSReqUpgradePassport { Id = PassForDonuts });
    }

    [Fact]
    public void BoughtLevelsEndAtTheTop_AndTheStarsStay()
    {
        Server.Give(_ann.Id, "stars", 4740);
        Server.Give(_ann.Id, "donuts", 100);
        // The largest number there is must be cut to the levels left below 50 without overflowing,
        // and only those are paid for: 48 of the 100 donuts.
        CSRspBuyPassportLevel bought = _ann.Ask<CSRspBuyPassportLevel>(new CSReqBuyPassportLevel { Level = uint.MaxValue });

        Assert.Equal((50u, 48u), (bought.NewLevel, bought.Consumes.Single().Count));
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqBuyPassportLevel { Level = 1 }));
        Assert.Equal(40u, _ann.LogIn().Passport.Star);
    }

    [Fact]
    public void ADailyTaskPaysOnceADay_AndItsProgressIsTakenBackBeforeTheDayIsTold()
    {
        var claim = new CSReqGetPassportTaskAward { Id = DailyMatch };
        Assert.Equal(RESULT.FAIL, _ann.Try(claim));
        _ann.PlayMatch(place: 8);
        _ann.Do(claim);
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(claim));

        // Drops earlier notices, so that the progress found below can only come from the change of
        // day.
        _ann.Hall.Notices.Clear();
        Server.MoveClock(TimeSpan.FromDays(1));
        // Looks only at what arrived before the notice of the new day, because the reset to 0 has
        // to be told first.
        Assert.Contains(_ann.Hall.Notices.TakeWhile(notice => notice.Head.MsgId != CSMsgID.NTF_PASS_DAY),
            notice => notice.Ntf.PassportTaskProgress is { Id: DailyMatch, CurrTaskProgress: 0 });
        Assert.Equal(RESULT.FAIL, _ann.Try(claim));
        _ann.PlayMatch(place: 8);
        _ann.Do(claim);
    }

    [Fact]
    public void CardsFinishOpenTasks_WhichCountForTheirWeek()
    {
        Server.Give(_ann.Id, "task-card", 3);
        // The three refusals are for a task of the coming week, one that needs the golden pass,
        // and a daily one.
        Assert.Equal(RESULT.FAIL, _ann.Try(Card(Week7Race)));
        Assert.Equal(RESULT.FAIL, _ann.Try(Card(Week6Golden)));
        Assert.Equal(RESULT.FAIL, _ann.Try(Card(DailyMatch)));
        _ann.Do(Card(Week6Race));
        Assert.Equal(RESULT.FAIL, _ann.Try(Card(Week6Race)));
        _ann.Do(Card(Week6Place));
        // Two tasks finished by card are enough for the week's own progress task, so cards count
        // like play.
        _ann.Do(new CSReqGetPassportTaskAward { Id = WeekProgress });
        // Three cards less the two that worked; none of the refused tries used one up.
        Assert.Equal(1, Server.CountOf(_ann.Id, "task-card"));

        // Five days after a Wednesday is Monday, when week 7 begins.
        Server.MoveClock(TimeSpan.FromDays(5));
        CSDTPassport next = _ann.Take<CSNtfPassWeekBody>().Single().Passport;
        Assert.Equal(7u, next.WeekIndex);
        Assert.Empty(next.WeeklyRefreshTasks);
        // A task finished in week 6 can still be claimed in week 7.
        _ann.Do(new CSReqGetPassportTaskAward { Id = Week6Race });
    }

    [Fact]
    public void MatchesBringStarsUpToTheWeeksLimit()
    {
        // Five below the week's limit of 400, so a win brings only 5 stars. The same place brings
        // 20 in the new week below, which shows that the limit cut it.
        Server.Change(_ann.Id, player => player.Get<SeasonPass>().WeekStars = 395);
        _ann.PlayMatch(place: 1);
        CSNtfPvpStatus capped = _ann.Take<CSNtfPvpStatus>().Last();
        Assert.Equal((5u, 5u, 400u, 1u), (capped.ChangeStar, capped.CurrencyStar, capped.WeekStar, capped.PassportLevel));

        Server.MoveClock(TimeSpan.FromDays(5));
        _ann.PlayMatch(place: 1);
        Assert.Equal(20u, _ann.Take<CSNtfPvpStatus>().Last().WeekStar);
    }

    [Fact]
    public void TheShopChecksLevelAndLimit_AndRestocks()
    {
        Server.Give(_ann.Id, "coins", 500);
        Assert.Equal(RESULT.FAIL, _ann.Try(Goods(7)));
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqExchangePassportGoods { Id = 5, Count = 2 }));
        _ann.Do(Goods(1));
        _ann.Do(Goods(3));
        Assert.Equal(2u, _ann.Ask<CSRspExchangePassportGoods>(Goods(3)).BuyData.Single().Count);
        Assert.Equal(RESULT.FAIL, _ann.Try(Goods(1)));

        // Goods 1 are back after one day. Goods 3, bought twice, are still sold out then and
        // return only with the new week, four days later.
        Server.MoveClock(TimeSpan.FromDays(1));
        _ann.Do(Goods(1));
        Assert.Equal(RESULT.FAIL, _ann.Try(Goods(3)));
        Server.MoveClock(TimeSpan.FromDays(4));
        _ann.Do(Goods(3));
        // Goods 1 were bought twice at 20 and goods 3 three times at 30, so 500 - 40 - 90 = 370
        // coins remain.
        Assert.Equal(500 - 2 * 20 - 3 * 30, Server.CountOf(_ann.Id, "coins"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void UnclaimedAwardsComeOnceWithTheClose_AndTheNextPassFollows(bool staysOnLine)
    {
        Server.Give(_ann.Id, "stars", 360);
        // The card finishes a task whose award is left unclaimed, while the free award of level 1
        // is claimed. The close must bring the first and not repeat the second.
        Server.Give(_ann.Id, "task-card");
        _ann.Do(Card(Week6Race));
        _ann.Do(Claim(1, LEVELAWARD_FREE));
        if (!staysOnLine)
        {
            _ann.LogOut();
        }

        // Leads into season 2. A player on line gets the change at once, one who is away at the
        // next login, and both must see the same.
        Server.MoveClock(TimeSpan.FromDays(60));
        if (!staysOnLine)
        {
            _ann.LogIn();
        }

        // The new pass must be announced directly after the close of the old one, with no notice
        // between them.
        Assert.Equal(CSMsgID.NTF_PASSPORT_OPEN, _ann.NoticeIds.SkipWhile(id => id != CSMsgID.NTF_PASSPORT_CLOSE).ElementAt(1));
        Assert.Equal(4, _ann.Take<CSNtfPassportClose>().Single().PassportLevelAwards.Count);
        CSDTPassport next = _ann.Take<CSNtfPassportOpen>().Single().Passport;
        Assert.Equal((2u, 1u, 0u, 1u), (next.Period, next.Level, next.Star, next.WeekIndex));

        _ann.LogIn();
        Assert.Empty(_ann.Take<CSNtfPassportClose>());
        Assert.Equal((60, 1), (Server.CountOf(_ann.Id, "candy"), Server.CountOf(_ann.Id, "wooden-chest")));
    }

    [Theory]
    [InlineData(-60)]
    [InlineData(60)]
    [InlineData(2000)]
    public void ALoginWithAWrongClockCostsNoPass(int days)
    {
        Server.Give(_ann.Id, "golden-pass");
        Server.Give(_ann.Id, "stars", 360);
        _ann.Do(Claim(1, LEVELAWARD_FREE));
        CSDTPassport bought = _ann.LogIn().Passport;
        // Goes wrong by the given days and then back by as many, with a login at each stop, so the
        // clock is right again at the end.
        foreach (int wrong in new[] { days, -days })
        {
            _ann.LogOut();
            Server.MoveClock(TimeSpan.FromDays(wrong));
            _ann.LogIn();
        }

        CSDTPassport kept = _ann.Login.Passport;
        Assert.Equal((bought.Type, bought.Period), (kept.Type, kept.Period));
        // One level more is accepted, but none may be lost.
        Assert.InRange(kept.Level, bought.Level, bought.Level + 1);
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(Claim(1, LEVELAWARD_ALL)));
    }

    private static CSReqGetPassportLevelAward Claim(uint level, PASSPORTLEVALAWARD track) => new() { Level = level, GetType = track };

    private static CSReqUsePassportTaskCard Card(uint task) => new() { Id = task };

    private static CSReqExchangePassportGoods Goods(uint id) => new() { Id = id, Count = 1 };
}
