using System.Collections;

namespace Vexmoor.Client;

/// <summary>Work over several frames that a routine can wait on.</summary>
public abstract class ABCoroutineRequest<T> : IWaitable
    where T : ABCoroutineRequest<T>
{
    public ABCoroutineHandler? Handler { get; private set; }

    public bool KeepWaiting => Handler is { IsRunning: true };

    public T Start(IEnumerator steps)
    {
        OnStart();
        Handler = ABCoroutineManager.Instance.CreateHandler();
        Handler.StartHandler(steps, OnStop);
        return (T)this;
    }

    public void Stop()
    {
        Handler?.Stop();
        Handler = null;
    }

    protected abstract void OnStart();

    /// <summary>Runs once: a frame after the routine has ended, or when it is stopped.</summary>
    protected abstract void OnStop();
}
