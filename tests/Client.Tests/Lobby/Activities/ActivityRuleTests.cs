/*
 * Checks the rules behind the activities: how days are counted, when an award is announced,
 * whether the first purchase is on offer, and where the stage bar stands. The first three get
 * their clock, start time or purchases through the adjust callback of Logins.LogIn and are read
 * back from ActivitiesDataMgr. The stage bar is plain arithmetic and needs no login.
 */
namespace Vexmoor.Client.Tests;

public sealed class ActivityRuleTests : ClientTest
{
    private const long Day = TimeSpan.SecondsPerDay;

    private static ActivitiesDataMgr Events => ActivitiesDataMgr.Instance;

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(Day, 2)]
    [InlineData(Day + 1, 3)]
    [InlineData(40 * Day, 14)]
    public void DaysTurnJustAfterTheDailyRefresh(long sinceFirstRefresh, int day)
    {
        long firstRefresh = new DateTimeOffset(2025, 3, 6, 16, 0, 1, TimeSpan.Zero).ToUnixTimeSeconds();
        Logins.LogIn(adjust: login =>
        {
            login.RefreshTimeDaily = "16:00:01";
            login.ServerTime = firstRefresh + sinceFirstRefresh;
            login.Activity.Groups[1] = new() { BeginTime = new DateTimeOffset(2025, 3, 5, 17, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds() };
        });
        // The group begins 23 hours and a second before the first refresh. Day 2 starts just after
        // that refresh and day n another n - 2 days on, so day 8 is at + 6 days and the end, after
        // day 14, at + 13. The count then stays at 14, even 40 days on.
        Assert.Equal((day, firstRefresh + 6 * Day, firstRefresh + 13 * Day),
            (Events.CurDay, Events.GetTaskDateTimeStamp(8), Events.NoviceEndTimeStamp));
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(7, true)]
    public void AnAwardOfTheLastDayIsAnnouncedOnceThatDayHasCome(int daysSinceStart, bool isAnnounced)
    {
        Logins.LogIn(adjust: login =>
        {
            var start = new CSDTActivityGroup { BeginTime = login.ServerTime - daysSinceStart * Day };
            start.Activities[801] = new() { Unlock = true, Progress = 8 };
            login.Activity.Groups[1] = start;
        });
        // The award can be claimed in both cases, but it is announced only from seven days after
        // the start.
        Assert.Equal((true, isAnnounced), (Events.GetNewPlayerTask(801)!.CanGot, Events.CheckNoviceActivityCanGetRewards()));
    }

    // 11 to 13 are the three packs, 14 is the pass.
    [Theory]
    [InlineData(true)]
    [InlineData(true, 11)]
    [InlineData(false, 12)]
    [InlineData(true, 11, 12)]
    [InlineData(false, 11, 13)]
    [InlineData(false, 11, 12, 13)]
    [InlineData(true, 11, 14)]
    public void TheFirstPurchaseIsOfferedWhileAPackIsLeft(bool isOffered, params int[] bought)
    {
        Logins.LogIn(adjust: login =>
        {
            login.Activity.Groups[2] = new();
            login.FirstCharge.Add(bought.ToDictionary(id => (uint)id, _ => 1u));
        });
        // Once 11 is bought the offer hangs on 13, and without 11 it hangs on 12. So 12 alone ends
        // it, 11 and 12 together do not, and 14 has no say.
        Assert.Equal(isOffered, Events.IsFirstChargeActivityAvaliable);
    }

    [Theory]
    [InlineData(0, 0f, 0)]
    [InlineData(15, 0.5f, 1)]
    [InlineData(25, 2.5f / 3, 1)]
    [InlineData(26, 2.6f / 3, 2)]
    [InlineData(31, 1f, 2)]
    public void StagesStandAtEqualSteps(int finished, float fill, int nearest)
    {
        // Each stage takes a third of the bar, whatever its number: 25 is two stages and a half,
        // so 2.5 / 3, and 31 stays at 1. NearestStage answers an index, and the halfway values 15
        // and 25 both go to index 1.
        Assert.Equal(fill, NoviceStageBar.FillFor(finished, [10, 20, 30]), 0.0001f);
        Assert.Equal(nearest, NoviceStageBar.NearestStage(finished, [10, 20, 30]));
    }
}
