namespace Vexmoor.Workbench;

/// <summary>What there is after a match was left. The objects are the client's own; all else must be none.</summary>
public readonly record struct Leftovers(int Objects, int Pools, int Sounds, int Monitors, int Tasks, int Routines, int Matches)
{
    private const int MostWaits = 1000;

    private static readonly List<WeakReference> Played = [];

    private static readonly (string Name, Action Reach)[] Moments =
    [
        ("a fight", () => Fight(round: 8)),
        ("the first frame", () => { }),
        ("loading", () => WatchedMatch.RunUntil(() => BattleStuff.BattleContext != null)),
        ("a preparation", () => Reach(5, RoundPhase.Prepare)),
        ("a change of board", () =>
        {
            Fight(round: 6);
            BattleStuff.LockPlayer = WatchedMatch.Context.PlayerMgr.PlayerList[^1];
        }),
        ("catching up", () =>
        {
            Fight(round: 4);
            BattleStuff.IsSpeedUpMode = true;
            Application.AdvanceUnseen(0.2);
        }),
        ("a late fight", () => Fight(round: 20)),
        ("the result", () => Reach(int.MaxValue, RoundPhase.GameOver)),
    ];

    // The client's own, such as the update of the hall's line.
    private static int _standingTasks;

    public static string[] Headings => ["objects", "pools", "sounds", "monitors", "tasks", "routines", "matches in memory"];

    public string[] Cells => [$"{Objects}", $"{Pools}", $"{Sounds}", $"{Monitors}", $"{Tasks}", $"{Routines}", $"{Matches}"];

    public bool IsClean => this with { Objects = 0 } == default;

    /// <summary>Plays a match up to one of several awkward moments, leaves it there and names the moment.</summary>
    public static string PlayAndLeave(MatchSettings settings, int turn)
    {
        (string name, Action reach) = Moments[turn % Moments.Length];
        if (turn == 0)
        {
            PlayerInfoManager.CreateInstance();
            ChatMgr.CreateInstance();
            _standingTasks = Scheduler.Instance.TaskCount;
        }

        WatchedMatch.Start(settings);
        reach();
        Played.Add(new WeakReference(BattleStuff.BattleContext));
        WatchedMatch.Leave();

        // A load that was under way, and the sweep behind it, end in real time.
        for (int waits = 0; waits < MostWaits && Routine.RunningCount > 0; waits++)
        {
            Thread.Sleep(10);
            Application.StepUnseen(0);
        }

        return name;
    }

    /// <summary>A match that is still in memory is held by some callback or list that outlived it.</summary>
    public static Leftovers Count()
    {
        GC.Collect();
        Played.RemoveAll(match => !match.IsAlive);
        List<SceneObject> roots = [.. Scene.Loaded.SelectMany(scene => scene.Roots)];
        List<Transform> objects = [.. roots.SelectMany(root => root.GetComponentsInChildren<Transform>(includeInactive: true))];
        List<AudioSource> sources = [.. objects.Select(node => node.GetComponent<AudioSource>()).OfType<AudioSource>()];

        // The audio manager keeps its idle sources, however many it once needed.
        return new Leftovers(
            objects.Count - sources.Count, GameObjectPoolMgr.PoolDict.Count, sources.Count(source => source.IsPlaying),
            BattleStuff.MonitorCount,
            Scheduler.Instance.TaskCount - _standingTasks, Routine.RunningCount, Played.Count);
    }

    private static void Reach(int round, RoundPhase phase)
    {
        WatchedMatch.RunUntil(() => !BattleLoadingState.IsInstanceActive);
        WatchedMatch.SkipTo(round, phase);
        WatchedMatch.Watch(WatchedMatch.Context.PlayerMgr.RankedTeamList[0].PlayerList[0]);
    }

    private static void Fight(int round)
    {
        Reach(round, RoundPhase.Battle);
        Application.AdvanceUnseen(5);
    }
}
