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

    /// <summary>A session under the context class of the info's mode.</summary>
    public BattleSession(BattleCreateInfo info) : this(info, BattleContext.Create(info.Mode, info.ModeConfig))
    {
    }

    /// <summary>There from the start, initialised by loading, null after unloading.</summary>
    public BattleContext? Context { get; private set; } = context;

    /// <summary>False after loading has run to its end means that it failed; the cause is in the log.</summary>
    public bool IsLoaded { get; private set; }

    public bool IsRunning => IsLoaded && Context is { Started: true, Finished: false };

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

    /// <summary>Whether so much of the stream lies ahead that the match should catch up, or go on catching up.</summary>
    public bool NeedsSpeedUp(bool isSpeedingUp)
    {
        int aheadMs = IsRunning ? Context.FrameSynchr.TimeMsLeft : 0;
        return isSpeedingUp ? aheadMs >= SpeedUpOffBelowMs : aheadMs > SpeedUpOnAboveMs;
    }

    /// <summary>
    /// Advances the match to where its clock stands or, to catch up, by at most five seconds, of which nothing should be drawn.
    /// It never throws: the rest of the host's frame must go on.
    /// </summary>
    public void UpdateLogic(bool isSpeedingUp)
    {
        if (!IsRunning)
        {
            return;
        }

        try
        {
            IFrameSynchr clock = Context.FrameSynchr;
            clock.Update();

            // Fights run to the target even where the match can't follow yet. Beyond the stream's end they would stand still when shown.
            Context.TryUpdateToFrame(isSpeedingUp
                ? Math.Min(clock.CurrentFrame + SpeedUpSliceMs / clock.MsPerFrame, clock.DestFrame)
                : clock.SmoothCurFrame);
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
