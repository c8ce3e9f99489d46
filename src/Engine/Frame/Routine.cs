/*
 * Runs iterators in slices on behalf of a component. Start takes the first slice at once;
 * FrameLoop then calls ResumeAll twice a frame, before animation and after drawing, to advance the
 * routines whose wait is over. Advance moves the innermost iterator until one yields something to
 * wait for, which IsDue judges in later passes. A stopped routine stays in the shared list until a
 * ResumeAll ends.
 */
using System.Collections;

namespace Vexmoor.Engine;

/// <summary>Code that runs over several frames and belongs to a component. See <see cref="Wait"/> for what it may yield.</summary>
public sealed class Routine : IWaitable
{
    private static readonly List<Routine> All = [];
    private static int _pass;

    private readonly Component _owner;
    private readonly Stack<IEnumerator> _steps = new();
    private object? _wait;
    private double _resumeTime;
    private int _waitFrame;
    private int _waitPass;
    private bool _isStepping;

    internal Routine(Component owner, IEnumerator steps)
    {
        _owner = owner;
        _steps.Push(steps);
    }

    public static int RunningCount => All.Count(static routine => routine.IsRunning);

    public bool IsRunning { get; private set; }

    bool IWaitable.KeepWaiting => IsRunning;

    /// <summary>From inside the routine, its present step still runs on to the next wait. Then its <c>finally</c> blocks run.</summary>
    public void Stop()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        _owner.RoutineCount--;
        // During a step MoveNext is still on the call stack, so Run unwinds the iterators once it
        // returns.
        if (!_isStepping)
        {
            Unwind();
        }
    }

    internal static void StopAll(Component owner)
    {
        for (int i = All.Count - 1; i >= 0 && owner.RoutineCount > 0; i--)
        {
            if (All[i]._owner == owner)
            {
                All[i].Stop();
            }
        }
    }

    internal static void ResumeAll(bool atEndOfFrame)
    {
        _pass++;
        // Indexed, because a step may start routines, which append to the list; entries leave only
        // after the loop.
        for (int i = 0; i < All.Count; i++)
        {
            if (All[i].IsRunning)
            {
                All[i].Run(atEndOfFrame);
            }
        }
        All.RemoveAll(static routine => !routine.IsRunning);
    }

    internal void Start()
    {
        // A refused routine never counts as running, so another that yields it goes on without a
        // wait.
        if (_owner.IsDestroying || !_owner.SceneObject.ActiveInHierarchy)
        {
            Log.Warning($"A routine cannot start on {_owner}, which is not active.");
            return;
        }

        IsRunning = true;
        _owner.RoutineCount++;
        All.Add(this);
        Run(atEndOfFrame: null);
    }

    private void Run(bool? atEndOfFrame)
    {
        _isStepping = true;
        try
        {
            if (atEndOfFrame == null || IsDue(atEndOfFrame.Value))
            {
                Advance();
            }
        }
        catch (Exception exception)
        {
            Stop();
            Log.Exception(exception);
        }

        _isStepping = false;
        if (!IsRunning)
        {
            Unwind();
        }
    }

    private void Unwind()
    {
        while (_steps.TryPop(out IEnumerator? steps))
        {
            if (steps is IDisposable open)
            {
                Guarded.Call(open.Dispose);
            }
        }
    }

    private bool IsDue(bool atEndOfFrame)
    {
        // Without the pass check, a routine started during the last pass that yields
        // Wait.EndOfFrame would resume in that same pass.
        if (_waitPass == _pass || atEndOfFrame != (_wait == Wait.EndOfFrame))
        {
            return false;
        }

        // A plain yield in frame 7 resumes in frame 8, but a waitable yielded during Update and
        // done by the routines' pass resumes still in frame 7.
        return atEndOfFrame || _wait switch
        {
            IWaitable waitable => !waitable.KeepWaiting,
            Wait.Duration => _waitFrame != Time.FrameCount && Time.Now >= _resumeTime,
            _ => _waitFrame != Time.FrameCount,
        };
    }

    private void Advance()
    {
        while (IsRunning && _steps.TryPeek(out IEnumerator? steps))
        {
            if (!steps.MoveNext())
            {
                _steps.Pop();
                continue;
            }

            _wait = steps.Current;
            if (_wait is IEnumerator inner)
            {
                // The inner iterator starts in this same call, and when it ends the outer one goes
                // on without losing a frame.
                _steps.Push(inner);
            }
            else if (_wait is not IWaitable { KeepWaiting: false })
            {
                (_waitFrame, _waitPass) = (Time.FrameCount, _pass);
                // A frame that falls short of the duration by no more than the slack still ends
                // the wait.
                _resumeTime = Time.Now + (_wait is Wait.Duration duration ? duration.Seconds : 0f) - Time.Slack;
                return;
            }
        }
        Stop();
    }
}
