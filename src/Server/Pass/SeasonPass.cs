namespace Vexmoor.Server;

/// <summary>A player's pass of one season. The next season begins with a new one.</summary>
[Stored("pass")]
public sealed class SeasonPass
{
    /// <summary>0 while none runs.</summary>
    public uint Season { get; set; }

    public PASSPORTTYPE Type { get; set; }

    public uint Level { get; set; } = 1;

    /// <summary>Towards the next level.</summary>
    public uint Stars { get; set; }

    /// <summary>From this week's matches.</summary>
    public uint WeekStars { get; set; }

    public SortedSet<uint> FreeTaken { get; } = [];

    public SortedSet<uint> GoldenTaken { get; } = [];

    /// <summary>By task; none for a task that has not begun.</summary>
    public Dictionary<uint, uint> Progress { get; } = [];

    public SortedSet<uint> TasksTaken { get; } = [];

    /// <summary>By the goods' row, since its limit was last renewed.</summary>
    public Dictionary<uint, uint> Bought { get; } = [];

    public bool IsGolden() => Type >= PASSPORTTYPE.PASSPORT_ADVANCE;

    public bool HasFinished(PassportTaskData task) => Conditions.IsMet(task.Cond, Progress.GetValueOrDefault(task.Id));

    public bool HasTrackOf(PassportTaskData task) => !task.IsCharge || IsGolden();

    /// <summary>Marks the finished ones of these tasks as taken, and returns what they still held.</summary>
    public List<Award> Take(IEnumerable<PassportTaskData> tasks) =>
        [.. tasks.Where(task => HasFinished(task) && HasTrackOf(task) && TasksTaken.Add(task.Id)).SelectMany(task => task.Awards)];

    /// <summary>Marks what the level still holds on that track as taken, and returns it.</summary>
    public List<Award> Take(PassportLevelAwardData row, PASSPORTLEVALAWARD track)
    {
        List<Award> awards = [];
        if (track != PASSPORTLEVALAWARD.LEVELAWARD_CHARGE && FreeTaken.Add(row.Level))
        {
            awards.AddRange(row.Awards);
        }

        if (track != PASSPORTLEVALAWARD.LEVELAWARD_FREE && IsGolden() && GoldenTaken.Add(row.Level))
        {
            awards.AddRange(row.ChargeAwards);
        }

        return awards;
    }
}
