/*
 * Advances one stored task with the player's deeds, pays its award on request and starts it afresh
 * each week. Count asks Conditions for the new progress, TakeAward checks and pays, and Reset
 * mails an award that was earned but not taken.
 */
namespace Vexmoor.Server;

/// <summary>The task of the week's game and its award.</summary>
internal sealed class WeeklyGame(Tables tables, Calendar calendar, Conditions conditions)
{
    private MeleeData Row => tables.WeeklyGameOf(calendar.Week);

    [Handles(CSMsgID.REQ_GET_MELEE_AWARD)]
    private CSRspGetMeleeAward TakeAward(Player player)
    {
        WeekTask task = player.Get<WeekTask>();
        // Both checks come before IsTaken is set and the goods are granted, so a refused request
        // changes nothing.
        Refuse.Unless(Conditions.IsMet(Row.Cond, task.Progress));
        Refuse.If(task.IsTaken, RESULT.AWARDS_BE_GOTTEN);
        task.IsTaken = true;
        return new() { Awards = { player.Grant(Row.Awards) } };
    }

    [Hears]
    private void Count(Player player, Deed deed)
    {
        WeekTask task = player.Get<WeekTask>();
        uint before = task.Progress;
        task.Progress = conditions.Advance(player, Row.Cond, before, deed);
        // Progress stops at the target, so deeds after that send no notice.
        if (task.Progress != before)
        {
            player.Notify(new CSNtfMeleeTaskProgress { CurrTaskProgress = task.Progress });
        }
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login)
    {
        login.Answer.Melee.Progress = player.Get<WeekTask>().Progress;
        login.Answer.Melee.GetAward = player.Get<WeekTask>().IsTaken;
    }

    [Hears]
    private void Reset(Player player, WeekBegan week)
    {
        // The progress belongs to the past week's condition, while Row already gives the new
        // week's.
        MeleeData row = tables.WeeklyGameOf(week.Previous);
        WeekTask task = player.Get<WeekTask>();
        if (!task.IsTaken && Conditions.IsMet(row.Cond, task.Progress))
        {
            player.MailUnclaimed(tables.Global.MeleeTaskAwardTitle, tables.Global.MeleeTaskAwardContent, row.Awards);
        }

        player.Forget<WeekTask>();
    }

    [Stored("weekly-game")]
    private sealed class WeekTask
    {
        public uint Progress { get; set; }

        public bool IsTaken { get; set; }
    }
}
