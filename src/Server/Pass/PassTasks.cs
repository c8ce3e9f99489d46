/*
 * Keeps the progress of pass tasks, pays their awards and renews the daily and weekly ones. A deed
 * goes through Advance, which moves the open tasks, and then through CountFinished, which feeds
 * the number of finished tasks to the tasks that count others. Progress and TasksTaken in the
 * player's SeasonPass hold the state; whether a task is finished is worked out from its progress
 * and not stored.
 */
using static Vexmoor.Protocol.PASSPORTTASKTYPE;

namespace Vexmoor.Server;

/// <summary>The tasks of the pass. Those of past weeks stay open, and golden ones advance without the Golden Pass too.</summary>
internal sealed class PassTasks(PassRules rules, Tables tables, Conditions conditions)
{
    [Handles(CSMsgID.REQ_GET_PASSPORT_TASK_AWARD)]
    private CSRspGetPassportTaskAward TakeAward(Player player, CSReqGetPassportTaskAward request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        PassportTaskData task = OwnTask(pass, request.Id);
        Refuse.Unless(pass.HasFinished(task));
        // Add returns false for an id that is already in the set, so marking the claim and
        // refusing a second one are the same step.
        Refuse.Unless(pass.TasksTaken.Add(task.Id), RESULT.AWARDS_BE_GOTTEN);
        return new() { Awards = { player.Grant(task.Awards) } };
    }

    [Handles(CSMsgID.REQ_USE_PASSPORT_TASK_CARD)]
    private CSRspUsePassportTaskCard UseCard(Player player, CSReqUsePassportTaskCard request)
    {
        SeasonPass pass = PassRules.RunningOf(player);
        PassportTaskData task = OwnTask(pass, request.Id);
        // A card is refused if the task takes none, is already finished or does not count yet,
        // such as a WEEKLY_TASK of week 5 during week 4.
        Refuse.If(task.TaskCardConsumes.Count == 0 || pass.HasFinished(task) || !IsCounting(pass, task, rules.WeekOf(pass)));
        uint target = pass.Progress[task.Id] = Conditions.TargetOf(task.Cond);
        // The card writes the progress without any deed, so the tasks that count finished ones
        // have to be told from here.
        CountFinished(player, pass);
        return new() { Count = (int)target, Consumes = { player.Pay(task, task.TaskCardConsumes) } };
    }

    [Hears]
    private void Count(Player player, Deed deed)
    {
        SeasonPass pass = player.Get<SeasonPass>();
        Advance(player, pass, deed);
        CountFinished(player, pass);
    }

    // The day's notice makes the client forget the claims but not the progress, so that is taken back first.
    [Hears]
    private void ResetDay(Player player, DayBegan day) => Reset(player, DAILY_REFRESH);

    [Hears]
    private void ResetWeek(Player player, WeekBegan week)
    {
        SeasonPass pass = player.Get<SeasonPass>();
        // Take needs the progress to know what is finished, so it must run before Reset removes
        // it; after that nothing would be left to mail.
        List<Award> unclaimed = pass.Take(rules.TasksOf(pass).Where(task => task.Type == WEEKLY_REFRESH));
        player.MailUnclaimed(tables.Global.WeeklyRefreshTaskMailTitle, tables.Global.WeeklyRefreshTaskMailContent, unclaimed);
        Reset(player, WEEKLY_REFRESH);
    }

    /// <summary>
    /// Claims and cards both come through here, so a task with IsCharge is refused to a player
    /// whose pass is not golden, whatever its progress.
    /// </summary>
    private PassportTaskData OwnTask(SeasonPass pass, uint id) =>
        Refuse.IfMissing(rules.TasksOf(pass).FirstOrDefault(task => task.Id == id && pass.HasTrackOf(task)));

    // A later stage of a chain counts from the start if it inherits progress, else from when the stage before it is finished.
    private bool IsCounting(SeasonPass pass, PassportTaskData task, uint week) =>
        (task.Type != WEEKLY_TASK || task.Week <= week)
        && (task.PreCondGroup == 0 || task.ProgressInherit
            || rules.TasksOf(pass).Any(other => other.CondGroup == task.PreCondGroup && pass.HasFinished(other)));

    private void Advance(Player player, SeasonPass pass, Deed deed)
    {
        uint week = rules.WeekOf(pass);
        // The list is complete before the loop writes progress. Otherwise a stage finished by this
        // deed could open the next one in time for the same deed to count there too.
        PassportTaskData[] open = [.. rules.TasksOf(pass).Where(task => !pass.HasFinished(task) && IsCounting(pass, task, week))];
        foreach (PassportTaskData task in open)
        {
            uint before = pass.Progress.GetValueOrDefault(task.Id);
            uint progress = conditions.Advance(player, task.Cond, before, deed);
            if (progress != before)
            {
                pass.Progress[task.Id] = progress;
                player.Notify(new CSNtfPassportTaskProgress { Id = task.Id, CurrTaskProgress = progress });
            }
        }
    }

    private void CountFinished(Player player, SeasonPass pass)
    {
        uint week = rules.WeekOf(pass);
        PassportTaskData[] finished = [.. rules.TasksOf(pass).Where(pass.HasFinished)];
        int ofWeek = finished.Count(task => task.Type == WEEKLY_TASK && task.Week == week);
        // Tasks that themselves count season tasks are left out: of four finished season tasks,
        // one of them with that condition, three count. Both numbers are fixed before either
        // Advance, so a task that the first call finishes is counted at the next deed or card.
        int ofSeason = finished.Count(task => task is { Type: SEASON_TASK, Cond.Type: not CONDTYPE.COMPLETE_SEASON_CHALLENGE });
        Advance(player, pass, new TasksFinished(CONDTYPE.COMPLETE_CURRENT_WEEK_CHALLENGE, (uint)ofWeek));
        Advance(player, pass, new TasksFinished(CONDTYPE.COMPLETE_SEASON_CHALLENGE, (uint)ofSeason));
    }

    private void Reset(Player player, PASSPORTTASKTYPE type)
    {
        SeasonPass pass = player.Get<SeasonPass>();
        foreach (PassportTaskData task in rules.TasksOf(pass).Where(task => task.Type == type))
        {
            pass.TasksTaken.Remove(task.Id);
            // Only a task that had progress is reported; the notice leaves CurrTaskProgress at its
            // default of 0.
            if (pass.Progress.Remove(task.Id))
            {
                player.Notify(new CSNtfPassportTaskProgress { Id = task.Id });
            }
        }
    }
}
