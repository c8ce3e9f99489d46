/*
 * Logs in with a made-up season pass and checks what the pass manager derives from it: the stage
 * shown, the order of tasks, red points and the opening of weeks. LogIn replaces the whole login
 * answer's passport, so each test states just the tasks it needs.
 */
namespace Vexmoor.Client.Tests;

public sealed class PassDataTests : ClientTest
{
    private static BattlePassportMgr Pass => BattlePassportMgr.Instance;

    [Theory]
    [InlineData(0, 1021, "1/3")]
    [InlineData(1, 1022, "2/3")]
    [InlineData(3, 1023, "3/3")]
    public void ASeriesShowsItsFirstUnclaimedStage(int claimed, uint shown, string stage)
    {
        // Claims the first stages from 1021 on. With 0 the list is empty and 1021 is shown; with
        // all 3 claimed the last stage, 1023, stays.
        LogIn([.. Enumerable.Range(1021, claimed).Select(id => new CSDTPassportTask { Id = (uint)id, Progress = 60, GetAward = true })]);
        BPTaskData task = Assert.Single(Pass.GetCurSeasonTaskDatas(), task => task.IsGroupTask);
        Assert.Equal((shown, stage), (task.Id, task.CurStageStr));
    }

    [Fact]
    public void ClaimableTasksStandFirst_AndClaimedOnesLast()
    {
        LogIn(new CSDTPassportTask { Id = 1111, Progress = 20, GetAward = true }, new CSDTPassportTask { Id = 1113, Progress = 20 });
        uint[] shown = [.. Pass.GetWeekTaskListByWeek(1).Select(task => task.Id)];
        Assert.Equal((1113u, 1111u), (shown[0], shown[^1]));
    }

    [Fact]
    public void AFinishedGoldenTaskHasARedPointUntilItIsSeen_AndAgainWithThePass()
    {
        LogIn(new CSDTPassportTask { Id = 1113, Progress = 20 });
        Pass.GetTaskData(1113)!.SetTaskRedPoint(true);
        Assert.True(Pass.CheckCanGotWeekTask());
        Pass.MarkTasksSeen(Pass.GetWeekTaskListByWeek(1));
        Assert.False(Pass.CheckCanGotWeekTask());
        // Paying for the pass brings the point back although the task was already seen.
        Pass.IsCharge = true;
        Assert.True(Pass.CheckCanGotWeekTask());
    }

    [Fact]
    public void ALoginWithoutAPassLeavesNothingOfTheLast()
    {
        LogIn();
        Pass.IsCharge = true;
        // This login carries no passport, so whatever the one before it set must be reset.
        Logins.LogIn();
        Assert.Equal((0u, false, false), (Pass.Period, Pass.IsCharge, Pass.CheckCanGotAwards()));
    }

    /// <summary>
    /// 57601 seconds are 16:00:01, and weekday 1 is Monday. One second earlier on Monday the 10th
    /// the week opens that same day; at 16:00:01 itself the moment counts as past and the 17th is
    /// next.
    /// </summary>
    [Theory]
    [InlineData("2025-03-05 10:00:00", 2, "2025-03-17 16:00:01")]
    [InlineData("2025-03-10 16:00:00", 1, "2025-03-10 16:00:01")]
    [InlineData("2025-03-10 16:00:01", 1, "2025-03-17 16:00:01")]
    [InlineData("2025-03-09 23:00:00", 1, "2025-03-10 16:00:01")]
    public void AWeekOpensAtMondaysRefresh(DateTime now, uint weeksAhead, DateTime opens) =>
        Assert.Equal(opens, BPWeekClock.OpensAt(now, refreshSeconds: 57601, refreshWeekday: 1, weeksAhead));

    private static void LogIn(params CSDTPassportTask[] tasks) => Logins.LogIn(adjust: login =>
        login.Passport = new() { Period = 1, Type = PASSPORTTYPE.PASSPORT_FREE, Level = 3, WeekIndex = 1, SeasonTasks = { tasks } });
}
