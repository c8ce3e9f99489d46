using System.Collections;

namespace Vexmoor.Client;

/// <summary>Runs the routine of one request on an object of its own, which goes a frame after the routine has ended.</summary>
public sealed class ABCoroutineHandler : Component
{
    private Action? _stopCallback;

    public bool IsRunning { get; private set; }

    /// <summary>Ends the routine wherever it stands, and calls back once.</summary>
    public void Stop() => SceneObject.DestroyNow();

    internal Routine StartHandler(IEnumerator steps, Action? stopCallback)
    {
        (_stopCallback, IsRunning) = (stopCallback, true);
        return StartRoutine(Run(steps));
    }

    protected override void OnDestroy()
    {
        IsRunning = false;
        _stopCallback?.Invoke();
    }

    private IEnumerator Run(IEnumerator steps)
    {
        // As a routine of its own, so that a failure in it still lets the handler end.
        yield return StartRoutine(steps);
        IsRunning = false;
        yield return null;
        Stop();
    }
}
