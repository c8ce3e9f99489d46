namespace Vexmoor.Simulation;

/// <summary>The two outcomes of waiting.</summary>
public interface IWaitMeta
{
    FsAction OnSuccess { get; }

    FsAction OnFailure { get; }
}

public abstract class WaitMeta : IWaitMeta
{
    /// <summary>What is done when it comes.</summary>
    public FsAction SAction = new();

    /// <summary>What is done when the clip stops without it.</summary>
    public FsAction FAction = new();

    FsAction IWaitMeta.OnSuccess => SAction;

    FsAction IWaitMeta.OnFailure => FAction;
}

/// <summary>A clip that waits for something. In each run exactly one of its two actions runs.</summary>
public abstract class WaitClip<TMeta> : FunctionClip<TMeta>
    where TMeta : class, IWaitMeta, new()
{
    private bool _succeeded;

    protected bool IsWaiting => IsRunning && !_succeeded;

    protected sealed override void Warmup(TMeta meta, uint skinId)
    {
        meta.OnSuccess.Warmup(skinId);
        meta.OnFailure.Warmup(skinId);
    }

    protected sealed override void OnStart()
    {
        _succeeded = false;
        BeginWaiting();
    }

    protected sealed override void OnStop()
    {
        if (!_succeeded)
        {
            Meta.OnFailure.DoAction(this);
        }

        EndWaiting();
    }

    protected abstract void BeginWaiting();

    protected virtual void EndWaiting()
    {
    }

    protected void Succeed(bool finish = true)
    {
        _succeeded = true;
        Meta.OnSuccess.DoAction(this);
        if (finish)
        {
            Finish();
        }
    }
}
