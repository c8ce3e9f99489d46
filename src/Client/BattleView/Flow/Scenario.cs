using System.Collections;

namespace Vexmoor.Client;

/// <summary>A scripted sequence over several frames, with a start, an end and somebody who hears of the end.</summary>
public class Scenario
{
    private Action? _finishCallback;
    private Routine? _routine;

    public bool Running { get; private set; }

    /// <summary>On a running scenario it only replaces the callback.</summary>
    public void Start(Action? callback)
    {
        _finishCallback = callback;
        if (Running)
        {
            return;
        }

        Running = true;
        OnStart();
        Scheduler.Instance.StartCoroutine(RunToFinish(), ref _routine);
    }

    /// <summary>Ends it without the callback.</summary>
    public void Cancel()
    {
        _finishCallback = null;
        Finish();
    }

    public void Finish()
    {
        if (!Running)
        {
            return;
        }

        Running = false;
        Scheduler.Instance.StopCoroutine(ref _routine);
        OnStop();
        Action? callback = _finishCallback;
        _finishCallback = null;
        callback?.Invoke();
    }

    protected virtual void OnStart()
    {
    }

    protected virtual void OnStop()
    {
    }

    protected virtual IEnumerator RunCoroutine()
    {
        yield break;
    }

    private IEnumerator RunToFinish()
    {
        yield return RunCoroutine();
        Finish();
    }
}
