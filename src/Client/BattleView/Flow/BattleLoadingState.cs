/*
 * Brings a client from entering a match to its first frame of play. OnEnterState resets what is
 * kept for one match and starts DoLoading, a coroutine that spreads the load over frames and then
 * waits for the other players or, on a reconnection, simulates the missed part. It ends in
 * BattleRunState, or leaves the match if the world did not load. Server notifications arrive
 * through BattleState, which marks players ready and sets AllPlayerReady while the coroutine
 * polls. OnLeaveState stops the coroutine and restores the camera and the speed-up flag.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>A player of the match that is loading.</summary>
public sealed class PlayerReadyInfo(BattlePlayerData data)
{
    public BattlePlayerData Data { get; } = data;

    public bool Ready { get; set; }
}

/// <summary>Loads the match, waits for the other players, and catches up with a match that is already under way.</summary>
public sealed class BattleLoadingState : BattleStateSingleton<BattleLoadingState>
{
    /// <summary>
    /// How long loading may run before a frame is drawn. It is checked only between two steps of
    /// the load, so one long step overruns it.
    /// </summary>
    private const double SliceSeconds = 0.05;
    /// <summary>
    /// Percent of the bar that a reconnecting client keeps for the catch-up, so its loading ends
    /// near 80.
    /// </summary>
    private const int CatchUpShare = 20;
    private const int CatchUpAboveMs = 1000;
    private const int CaughtUpMs = 200;

    private ProgressLimiter _reports = new();
    private int _progress;
    private BattleCreateInfo? _info;
    private Routine? _routine;

    public List<PlayerReadyInfo> PlayerList { get; } = [];

    public bool AllPlayerReady { get; set; }

    /// <summary>For the loading screen's arrangement, which is then the same on every client of the match.</summary>
    public FastRandom Random { get; } = new();

    /// <summary>Shown at once. The server, which hears separately of a player who is ready, is told only now and then.</summary>
    public int Progress
    {
        get => _progress;
        set
        {
            _progress = value;
            BattleState.Screens?.ShowProgress(GetPlayerIdByIdx(_info?.HostPlayerId), (uint)value);
            if (_reports.Offer(value, Time.Real))
            {
                Server?.SendProgress((uint)value);
            }
        }
    }

    public override bool CanGoBack => false;

    private static IBattleServer? Server => BattleState.Instance.Server;

    /// <summary>
    /// A sequence number other than 0 means that the match has already begun. It is false again
    /// once OnLeaveState has cleared the info.
    /// </summary>
    private bool IsReconnection => _info is { CurSeq: not 0 };

    public override void OnEnterState(object? arg)
    {
        if (arg is not BattleCreateInfo info)
        {
            Log.Error("A match cannot be entered without its BattleCreateInfo.");
            BattleState.Instance.ProcessLeaveBattle();
            return;
        }

        _info = info;
        _reports = new ProgressLimiter();
        _progress = 0;
        // Set before the list is built, as it is also each player's first Ready value.
        AllPlayerReady = info.AllPlayerReady;
        Random.InitSeed(info.BattleId);
        // The result is dropped, but the draw moves the sequence on, so without it the arrangement
        // would differ from that of clients that still make it.
        Random.NextInt(0, 10);
        PlayerList.AddRange(info.PlayerList.Select(player => new PlayerReadyInfo(player) { Ready = AllPlayerReady }));
        foreach (BattlePlayerData player in info.PlayerList)
        {
            PlayerInfoManager.Instance.AddPlayerInfoCache(player.UserId, player.UserName);
        }

        BattleState.Screens?.ShowLoading();
        Scheduler.Instance.StartCoroutine(DoLoading(info), ref _routine);
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.StopCoroutine(ref _routine);
        BattleStuff.IsSpeedUpMode = false;
        BattleCamera.IsRendering = true;
        BattleState.Screens?.HideLoading();
        MarqueeMgr.Instance.IsShowMarquee = true;
        PlayerList.Clear();
        _info = null;
    }

    public void AddReadyPlayer(string? userId) => Find(userId)?.Ready = true;

    /// <summary>0 for an unknown user.</summary>
    public uint GetPlayerIdByIdx(string? userId) => Find(userId)?.Data.ID ?? 0;

    public void UpdateOtherProgress(uint playerId, uint progress)
    {
        if (Active && !IsReconnection)
        {
            BattleState.Screens?.ShowProgress(playerId, progress);
        }
    }

    /// <summary>
    /// Returns a new list and leaves the given one as it is. It draws from the shared Random once
    /// per item, so clients agree only if they make the same calls in the same order.
    /// </summary>
    public List<T> RandomSort<T>(List<T> list)
    {
        List<T> sorted = [];
        list.ForEach(item => sorted.Insert(Random.NextInt(sorted.Count), item));
        return sorted;
    }

    /// <summary>
    /// A missing stage counts as loaded, so the wait cannot hang on one.
    /// </summary>
    private static IWaitable SceneLoaded() => Wait.Until(() => BattleStuff.BattleStage is not { IsLoadingScene: true });

    private PlayerReadyInfo? Find(string? userId) => PlayerList.Find(player => player.Data.UserId == userId);

    private IEnumerator DoLoading(BattleCreateInfo info)
    {
        yield return BattleState.Screens?.ArrangeLoading(info, Random, IsReconnection);
        Progress = 1;

        // The first slice of loading is long, so the loading screen is drawn before it.
        yield return Wait.EndOfFrame;
        yield return null;
        BattleState.ClearEnvironment();
        GC.Collect();
        BattleWorld.CreateInstance();
        BattleWorld world = BattleWorld.Instance;
        yield return Load(world, info);
        if (!world.IsLoaded)
        {
            BattleState.Instance.ProcessLeaveBattle();
            yield break;
        }

        AddReadyPlayer(info.HostPlayerId);
        yield return IsReconnection ? CatchUp(world) : WaitForOthers(world.Context!.FrameSynchr);
        GameSettings.Instance.ApplySettings();
        ParentFsm!.EnterState(BattleRunState.Name);
    }

    private IEnumerator Load(BattleWorld world, BattleCreateInfo info)
    {
        int share = IsReconnection ? 100 - CatchUpShare : 100;
        double sliceStart = Time.Real;
        for (IEnumerator<float> loading = world.Load(info); loading.MoveNext();)
        {
            if (Time.Real - sliceStart <= SliceSeconds)
            {
                continue;
            }

            // Halfway, a new match shows (int)(0.5 * 100) + 1 = 51 and a reconnecting one 41; the
            // clamp keeps the last step from giving 101.
            Progress = Math.Clamp((int)(loading.Current * share) + 1, 0, 100);
            yield return null;
            sliceStart = Time.Real;
        }
    }

    private IEnumerator WaitForOthers(IFrameSynchr clock)
    {
        yield return SceneLoaded();
        if (clock is not NetworkFrameSynchr)
        {
            yield break;
        }

        Progress = 100;
        Server?.SendPlayerReady();
        // Either sign is enough: OnPvpBegin has set the flag, or the clock can start already.
        yield return Wait.Until(() => AllPlayerReady || clock.CanStart);
        Server?.SendClientReady();
    }

    private IEnumerator CatchUp(BattleWorld world)
    {
        BattleContext context = world.Context!;
        world.StartGame();
        BattleStuff.IsSpeedUpMode = true;
        Server?.SendPlayerReady();
        Server?.SendClientReady();
        if (context.FrameSynchr is NetworkFrameSynchr stream)
        {
            stream.RequestSeqs(0);
            yield return Wait.Until(() => !stream.IsRequestingSeqs);
        }

        long missedMs = context.FrameSynchr.TimeMsLeft;
        while (missedMs > CatchUpAboveMs && !context.Finished && context.FrameSynchr.TimeMsLeft > CaughtUpMs)
        {
            // With 10000 ms missed and 5000 left this gives 100 - 10 = 90. Max keeps the bar from
            // falling back if the backlog grows meanwhile.
            Progress = Math.Max(Progress, 100 - (int)(context.FrameSynchr.TimeMsLeft * (long)CatchUpShare / missedMs));
            yield return null;
            BattleState.Instance.UpdateLogic();
            // The step may have ended or left the match, and then nothing below may touch what
            // OnLeaveState has reset.
            if (!Active)
            {
                yield break;
            }
        }

        BattleStuff.IsSpeedUpMode = false;
        yield return SceneLoaded();
        Progress = 100;
    }
}
