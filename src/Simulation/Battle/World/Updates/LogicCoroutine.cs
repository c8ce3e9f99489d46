/*
 * Steps an iterator at most once per Update and takes each number it yields as the wait before its
 * next step.
 */
namespace Vexmoor.Simulation;

/// <summary>A routine that yields waits in milliseconds of its board's time.</summary>
public sealed class LogicCoroutine
{
    private int _waitMs;

    public IEnumerator<int>? Enumerator { get; private set; }

    public bool Active => Enumerator != null;

    public void Start(IEnumerator<int> routine)
    {
        Enumerator = routine;
        _waitMs = 0;
    }

    public void Stop() => Enumerator = null;

    public void Update(int deltaMs)
    {
        if (Enumerator is not { } routine)
        {
            return;
        }

        // Surplus time is dropped: with 30 left, a delta of 50 steps once and the next wait starts
        // in full.
        if (deltaMs < _waitMs)
        {
            _waitMs -= deltaMs;
        }
        else if (routine.MoveNext())
        {
            _waitMs = routine.Current;
        }
        else
        {
            Stop();
        }
    }
}
