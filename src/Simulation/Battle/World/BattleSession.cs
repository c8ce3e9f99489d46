namespace Vexmoor.Simulation;

/// <summary>
/// One match from loading to unloading, without anything that needs a window. The client's battle world drives it by the host's
/// clock: <see cref="Load"/>, <see cref="StartGame"/>, <see cref="UpdateLogic"/> once a frame, <see cref="Unload"/>.
/// </summary>
public sealed class BattleSession(BattleCreateInfo info, BattleContext context) : IDisposable
{
    private const int SpeedUpSliceMs = 5000;
    private const int SpeedUpOnAboveMs = 5000;
    private const int SpeedUpOffBelowMs = 1000;
    private const float WarmupShare = 0.9f;

    public Callbacks<Action<bool>> SpeedUpModeChangeCallback;

    private bool _isSpeedUpMode;

    /// <summary>A session under the context class of the info's mode.</summary>
    public BattleSession(BattleCreateInfo info) : this(info, BattleContext.Create(info.Mode, info.ModeConfig))
    {
    }

    /// <summary>There from the start, initialised by loading, null after unloading.</summary>
    public BattleContext Context { get; private set; } = context;

    /// <summary>False after loading has run to its end means that it failed; the cause is in the log.</summary>
    public bool IsLoaded { get; private set; }

    public bool IsRunning => IsLoaded && Context is { Started: true, Finished: false };

    /// <summary>While it is on, each update runs five seconds of the match and nothing should be drawn.</summary>
    public bool IsSpeedUpMode
    {
        get => _isSpeedUpMode;
        set
        {
            if (_isSpeedUpMode == value)
            {
                return;
            }

            _isSpeedUpMode = value;
            SpeedUpModeChangeCallback.Invoke(value);
        }
    }

    /// <summary>
    /// Loads as far as the caller advances it, and yields the progress from 0 to 1. The host's own steps run when the context is
    /// initialised and when the warm-up is over. An exception in any step is logged and ends the loading.
    /// </summary>
    public IEnumerator<float> Load(Action contextReady = null, Action warmedUp = null)
    {
        using IEnumerator<float> steps = LoadSteps(contextReady, warmedUp);
        while (TryAdvance(steps))
        {
            yield return steps.Current;
        }
    }

    public void StartGame()
    {
        if (IsLoaded)
        {
            Context?.Start();
        }
    }

    public void StopGame() => Context?.Stop();

    /// <summary>Turns the speed-up on when much of the stream lies ahead, and off when the match has caught up or is over.</summary>
    public void UpdateSpeedUpMode()
    {
        int aheadMs = IsRunning ? Context.FrameSynchr.TimeMsLeft : 0;
        IsSpeedUpMode = IsSpeedUpMode ? aheadMs >= SpeedUpOffBelowMs : aheadMs > SpeedUpOnAboveMs;
    }

    /// <summary>Advances the match to where its clock stands. It never throws: the rest of the host's frame must go on.</summary>
    public void UpdateLogic()
    {
        if (!IsRunning)
        {
            return;
        }

        try
        {
            IFrameSynchr clock = Context.FrameSynchr;
            clock.Update();
            Context.TryUpdateToFrame(IsSpeedUpMode ? clock.CurrentFrame + SpeedUpSliceMs / clock.MsPerFrame : clock.SmoothCurFrame);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    /// <summary>Takes the match apart. A step that fails is logged and the rest still runs.</summary>
    public void Unload()
    {
        if (Context is not { } unloaded)
        {
            return;
        }

        Context = null;
        Guarded.Call(unloaded.Stop);
        Guarded.Call(unloaded.Uninitialize);
        Warmupper.EndWarmup();
        IsSpeedUpMode = false;
    }

    public void Dispose() => Unload();

    private static bool TryAdvance(IEnumerator<float> steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            Warmupper.EndWarmup();
            return false;
        }
    }

    private IEnumerator<float> LoadSteps(Action contextReady, Action warmedUp)
    {
        BattleContext.ClearEnvironment();
        Warmupper.BeginWarmup();
        Context.Initialize(info);
        contextReady?.Invoke();
        for (IEnumerator<float> warmup = Warmupper.DoWarmup(Context); warmup.MoveNext();)
        {
            yield return warmup.Current * WarmupShare;
        }

        Warmupper.EndWarmup();
        warmedUp?.Invoke();
        yield return 1f;
        IsLoaded = true;
    }
}
