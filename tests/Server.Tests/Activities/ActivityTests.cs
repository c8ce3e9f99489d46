/*
 * Plays through the activity calendar, its stage rewards and the early gift by moving the server's
 * clock and claiming as a client would. The constructor joins Ann at level 2, and the tests then
 * work on her account. Claim sends tasks and stages alike to group 1, so the returned RESULT tells
 * whether something was open, finished and not yet paid. Progress, removal and mails arrive as
 * notices on her hall line.
 */
namespace Vexmoor.Server.Tests;

public sealed class ActivityTests : ServerTest
{
    private const uint FirstLogin = 101, FirstMatch = 102, SecondLogin = 201, FirstAccountLevel = 204, FirstStage = 1;

    private readonly ScriptedPlayer _ann;

    public ActivityTests() => _ann = Server.Join("Ann", level: 2);

    [Fact]
    public void ATaskPaysOnceAndOnlyFromItsDayOn()
    {
        // The claims run in array order, so the second FirstLogin meets a paid task.
        // FirstAccountLevel fails although Ann is already level 2, because its day has not come; a
        // day later the same claim succeeds.
        Assert.Equal(
            [RESULT.SUCCESS, RESULT.AWARDS_BE_GOTTEN, RESULT.FAIL, RESULT.FAIL, RESULT.FAIL],
            new uint[] { FirstLogin, FirstLogin, FirstMatch, FirstAccountLevel, 999 }.Select(Claim));
        Assert.Equal(30, Server.CountOf(_ann.Id, "candy"));

        Server.MoveClock(TimeSpan.FromDays(1));
        Assert.True(_ann.Take<CSNtfPassDayBody>().Single().Activity.Groups[1].Activities[FirstAccountLevel].Unlock);
        Assert.Single(_ann.Take<CSNtfActivityData>());
        Assert.Equal([RESULT.SUCCESS, RESULT.SUCCESS, RESULT.FAIL], new[] { FirstAccountLevel, SecondLogin, FirstStage }.Select(Claim));

        _ann.PlayMatch(place: 8);
        // Three tasks have been claimed by now and FirstMatch has not, yet the progress is 4: a
        // finished task counts before it is claimed.
        Assert.Contains(_ann.Take<CSNtfActivityProgress>(), notice => notice is { Id: FirstStage, Progress: 4 });
        Assert.Equal(RESULT.SUCCESS, Claim(FirstStage));
    }

    [Fact]
    public void TheCalendarEndsAfterItsFourteenthDayAndMailsWhatIsLeft()
    {
        Server.MoveClock(TimeSpan.FromDays(13));
        Assert.Empty(_ann.Take<CSNtfRemoveActivity>());
        // After 13 days the calendar is in its fourteenth and still stands. Two further days pass
        // so that Single also proves that the removal is not announced again.
        Server.MoveClock(TimeSpan.FromDays(1));
        Server.MoveClock(TimeSpan.FromDays(1));
        Assert.Equal([1u], _ann.Take<CSNtfRemoveActivity>().Single().GroupId);
        Assert.Equal(RESULT.FAIL, Claim(FirstLogin));
        Assert.Single(_ann.Hall.Notices, notice => $"{notice.Ntf}".Contains("Activity_LeftMailTitle", StringComparison.Ordinal));
        Assert.Equal([2u], _ann.LogIn().Activity.Groups.Keys);
    }

    [Fact]
    public void WhoStaysAwayGetsTheStageRewardsOfTheDaysThatOpenedMeanwhile()
    {
        var round = new CSDTRoundItem { WinType = WINTYPE.WINTYPE_WIN, MoneySourceList = { [(uint)MONEYSOURCE.INTEREST] = 2 } };
        round.BuyChessList.Add(Server.Tables.Get<ChessInfo>().Datas[0].Id, 3);
        round.UpgradeStarChessList.Add(Server.Tables.Get<ChessInfo>().Datas[0].Id, 1);
        for (int i = 0; i < 5; i++)
        {
            _ann.PlayMatch(place: 1, round: round);
        }

        _ann.LogOut();
        Server.MoveClock(TimeSpan.FromDays(20));
        _ann.LogIn();
        // The newest mail must hold the tickets. If it has none, the count is null and the
        // comparison fails.
        Assert.Equal(3u, Server.Read(_ann.Id, player =>
            player.Get<Mailbox>().Mails[^1].Awards.SingleOrDefault(award => award.Id == Server.ItemId("fair-ticket"))?.Count));
    }

    [Fact]
    public void TheSupplyPackIsNotSoldWithoutTheSmallOne() =>
        Assert.Equal(RESULT.FAIL, _ann.Try(new CSReqApplyOrderId { GoodsId = 13, ChannelType = CHANELTYPE.CHANELTYPE_PLD }));

    [Fact]
    public void TheEarlyGiftIsClaimedOnce()
    {
        Assert.Equal(ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_CAN_GET, _ann.Take<CSNtfAlphaActivity>()[^1].State);
        _ann.Do(new CSReqGetAlphaActivityAward());
        Assert.Equal(RESULT.AWARDS_BE_GOTTEN, _ann.Try(new CSReqGetAlphaActivityAward()));
        Assert.Single(_ann.Hall.Notices, notice => $"{notice.Ntf}".Contains("Activity_EarlyMailTitle", StringComparison.Ordinal));
        _ann.LogIn();
        Assert.Equal(ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_AWARDED, _ann.Take<CSNtfAlphaActivity>().Single().State);
    }

    [Fact]
    public void ALonePlayerOfMiddlingSkillFinishesTheCalendarWithThreeMatchesADay()
    {
        IList<ChessData> pieces = Server.Tables.Get<ChessInfo>().Datas;
        ActivityData[] tasks = [.. Server.Tables.Get<ActivityInfo>().Datas];
        // The fixed seed makes the same purchases in each run, so a failure can be repeated.
        var dice = new Random(1);
        HashSet<uint> claimed = [];
        for (int day = 1; day <= 8; day++)
        {
            for (int match = 0; match < 3; match++)
            {
                // Twelve won rounds stand for a whole match: in each, three purchases and two gold of interest.
                var round = new CSDTRoundItem { WinType = WINTYPE.WINTYPE_WIN, MoneySourceList = { [(uint)MONEYSOURCE.INTEREST] = 2 } };
                round.BuyChessList.Add(pieces.OrderBy(_ => dice.Next()).Take(3).ToDictionary(piece => piece.Id, _ => 1u));
                round.UpgradeStarChessList.Add(pieces[0].Id, match == 0 ? 1u : 0);
                // Equipment is composed only in the first match of days 1, 4 and 7.
                round.EquipComposeList.Add(1, match == 0 && day % 3 == 1 ? 1u : 0);
                bool canRank = Server.Read(_ann.Id, player => player.Account.Level) >= 3;
                // Spreads the places evenly instead of letting Ann win: day 1 gives 9 % 8 + 1 = 2,
                // then 5, then 8. As 3 and 8 share no factor, eight matches in a row take each
                // place once, and the 24 matches take each three times.
                uint place = (uint)((day * 3 + match) * 3 % 8 + 1);
                _ann.PlayMatch(place, canRank ? PVPMODE.VEXMOOR_RANK : PVPMODE.VEXMOOR, rounds: 12, round);
            }

            if (day == 3)
            {
                _ann.Do(new CSReqBuyEgg { EggId = 1, Count = 1 });
                _ann.Do(new CSReqEggLottery { EggId = 1, Count = 1 });
            }

            // Tries again whatever failed on earlier days, before the clock moves on. The spread
            // completes the claims before the set they are filtered by grows.
            claimed.UnionWith([.. tasks.Select(task => task.Id).Except(claimed).Where(id => Claim(id) == RESULT.SUCCESS)]);
            Server.MoveClock(TimeSpan.FromDays(1));
        }

        Assert.Empty(tasks.Select(task => task.Id).Except(claimed));
    }

    private RESULT Claim(uint task) => _ann.Try(new CSReqGetActivityAward { GroupId = 1, Id = task });
}
