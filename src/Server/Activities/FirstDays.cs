/*
 * Runs a set of tasks for a new account, each with its own day. Deeds move the progress of the
 * tasks on, and after each deed the finished ones are counted and fed back as a deed of their own,
 * which moves the stage rewards. Claim pays a task once. When a day begins and the calendar no
 * longer runs, EndWhenOver closes it for good and mails what was earned but not claimed.
 */
namespace Vexmoor.Server;

/// <summary>
/// The calendar of a new account. All its tasks count from the first day, but one can be claimed, and counts for the stage rewards,
/// only from its own day on. What is still unclaimed at the end comes by mail.
/// </summary>
internal sealed class FirstDays(Tables tables, Calendar calendar, Conditions conditions)
{
    public const uint Group = (uint)ACTIVITYTYPE.ACTIVITY_NEW_PLAYER;

    private readonly ActivityData[] _tasks = [.. tables.Get<ActivityInfo>().Datas.Where(task => task.GroupId == Group)];

    /// <summary>
    /// Needs the event's row to be open as well as the player's day to be within Duration, the last
    /// day included. An account made at second 864,001 while calendar.Day is 10 is on day 10 + 2 -
    /// 11 = 1, and on day 2 when Day turns 11.
    /// </summary>
    public bool IsRunning(Player player) =>
        !player.Get<Record>().HasEnded && tables.OpenEvent(Group, calendar.Seconds) is { } row && DayOf(player) <= row.Duration;

    /// <summary>Null when the calendar is over.</summary>
    public CSDTActivityGroup? Describe(Player player)
    {
        if (!IsRunning(player))
        {
            return null;
        }

        Record record = player.Get<Record>();
        return new CSDTActivityGroup
        {
            BeginTime = player.Account.RegisterTime,
            Activities =
            {
                _tasks.ToDictionary(task => task.Id, task => new CSDTActivityDetail
                {
                    Id = task.Id,
                    Progress = record.Progress.GetValueOrDefault(task.Id),
                    GetAward = record.Claimed.Contains(task.Id),
                    Unlock = IsUnlocked(player, task),
                }),
            },
        };
    }

    [Handles(CSMsgID.REQ_GET_ACTIVITY_AWARD)]
    private CSRspGetActivityAward Claim(Player player, CSReqGetActivityAward request)
    {
        Refuse.Unless(request.GroupId == Group && IsRunning(player));
        ActivityData task = Refuse.IfMissing(Array.Find(_tasks, task => task.Id == request.Id));
        Refuse.Unless(IsEarned(player, task));
        // Add returns false for a task that is already in the set, so this line both marks the
        // claim and refuses a second one.
        Refuse.Unless(player.Get<Record>().Claimed.Add(task.Id), RESULT.AWARDS_BE_GOTTEN);
        return new() { Awards = { player.Grant(task.Awards) } };
    }

    [Hears]
    private void Count(Player player, Deed deed)
    {
        if (!IsRunning(player))
        {
            return;
        }

        // The deed goes first, since it may finish a task that the count must include.
        Advance(player, deed);
        CountFinished(player);
    }

    [Hears]
    private void EndWhenOver(Player player, DayBegan day)
    {
        Record record = player.Get<Record>();
        // Also ends the calendar when the event's row is closed before the player's days are up.
        if (record.HasEnded || IsRunning(player))
        {
            return;
        }

        // Days that have opened while the player was away count for the stages too.
        CountFinished(player);
        // Set once and not taken back in this class, so the mail goes out a single time and
        // IsRunning stays false.
        record.HasEnded = true;
        player.Notify(new CSNtfRemoveActivity { GroupId = { Group } });
        IEnumerable<ActivityData> unclaimed = _tasks.Where(task => IsEarned(player, task) && !record.Claimed.Contains(task.Id));
        player.MailUnclaimed(
            tables.Global.ActivityAwardMailTitle, tables.Global.ActivityAwardMailContent, unclaimed.SelectMany(task => task.Awards));
    }

    private static bool IsReached(Player player, ActivityData task) =>
        Conditions.IsMet(task.Cond, player.Get<Record>().Progress.GetValueOrDefault(task.Id));

    private void CountFinished(Player player)
    {
        // Tasks with day 0 are not counted. The deed carries the whole count, not what was added
        // since the last one.
        int finished = _tasks.Count(task => task.Day > 0 && IsEarned(player, task));
        Advance(player, new TasksFinished(CONDTYPE.ACCUMULATIVE_NEW_PLAYER_TASK, (uint)finished));
    }

    /// <summary>
    /// Moves locked tasks too, which is how progress counts from the first day. Only a changed
    /// value is stored and told, so a task without an entry stands at 0.
    /// </summary>
    private void Advance(Player player, Deed deed)
    {
        Dictionary<uint, uint> progress = player.Get<Record>().Progress;
        foreach (ActivityData task in _tasks)
        {
            uint before = progress.GetValueOrDefault(task.Id);
            uint after = conditions.Advance(player, task.Cond, before, deed);
            if (after != before)
            {
                progress[task.Id] = after;
                player.Notify(new CSNtfActivityProgress { GroupId = Group, Id = task.Id, Progress = after });
            }
        }
    }

    // Day 2 begins with the first midnight at or after the account was made, as the client counts.
    private long DayOf(Player player) =>
        calendar.Day + 2 - (player.Account.RegisterTime + TimeSpan.SecondsPerDay - 1) / TimeSpan.SecondsPerDay;

    /// <summary>
    /// Every task of the required group must be reached, though not claimed. A PreCondGroup that no
    /// task has as its CondGroup holds nothing back.
    /// </summary>
    private bool IsUnlocked(Player player, ActivityData task) =>
        task.Day <= DayOf(player) && _tasks.All(other => other.CondGroup != task.PreCondGroup || IsReached(player, other));

    private bool IsEarned(Player player, ActivityData task) => IsReached(player, task) && IsUnlocked(player, task);

    [Stored("first-days")]
    private sealed class Record
    {
        public Dictionary<uint, uint> Progress { get; } = [];

        public HashSet<uint> Claimed { get; } = [];

        public bool HasEnded { get; set; }
    }
}
