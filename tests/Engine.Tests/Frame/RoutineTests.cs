/*
 * Checks in which frame a routine or timed call goes on, and what ends it. The routines made by
 * Steps note their name and a number at each step and a $ at their end, so one string shows the
 * order of events. The host component is disabled throughout, which must not hold its routines
 * back.
 */
using System.Collections;

namespace Vexmoor.Engine.Tests;

public sealed class RoutineTests : SceneTest
{
    private readonly Probe _host;
    private Routine? _slot;

    public RoutineTests()
    {
        _host = Make("host");
        _host.Enabled = false;
        // Creating and disabling the host may leave entries in the call list, so it is emptied
        // before a test begins.
        TakeCalls();
    }

    [Fact]
    public void EachWaitResumesAtItsOwnPoint()
    {
        _host.StartRoutine(Steps("r", null, Wait.EndOfFrame, Wait.Seconds(0.2f), Steps("inner", [null])));
        Assert.Equal("r0", TakeCalls());
        // The first step runs inside StartRoutine. Frame 1 resumes after null and, at its end,
        // after EndOfFrame; the 0.2 s then take two frames of 0.1. The inner routine starts in the
        // same frame as r3, and its end lets the outer one finish at once.
        foreach (string expected in new[] { "r1 r2", "", "r3 inner0", "inner$ r$" })
        {
            Frames();
            Assert.Equal(expected, TakeCalls());
        }
    }

    [Fact]
    public void ARoutineThatReplacesItselfRunsOnToItsNextWait()
    {
        IEnumerator Replacing()
        {
            // This runs while the outer StartRoutine call is still under way. The slot must
            // afterwards hold the new routine, not be overwritten by the one it replaced.
            _host.StartRoutine(ref _slot, Steps("next", [null]));
            Calls.Add("rest");
            yield return null;
            Calls.Add("never");
        }

        _host.StartRoutine(ref _slot, Replacing());
        Assert.True(_slot!.IsRunning);
        Frames(2);
        Assert.Equal("next0 rest next$", TakeCalls());
    }

    [Fact]
    public void DeactivationEndsRoutinesButNotTimedCalls()
    {
        void Tick() => Calls.Add("tick");

        _host.StartRoutine(Steps("r", [null]));
        _host.InvokeRepeating(Tick, 0.1f, 0.2f);
        _host.SceneObject.SetActive(false);
        Frames(4);
        _host.CancelInvoke(Tick);
        Frames(4);
        // The routine never reaches its end mark. Ticks fall at 0.1 and 0.3 s, and the four frames
        // after CancelInvoke add none.
        Assert.Equal("r0 tick tick", TakeCalls());
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        static IEnumerator Forever()
        {
            while (true)
            {
                yield return null;
            }
        }

        _host.StartRoutine(Forever());
        _host.InvokeRepeating(() => { }, 0f, 0.1f);
        _host.Transform.TweenScale(Vector3.Zero, 1f).SetLoops(-1, LoopKind.Yoyo);
        Frames(3);
        long before = GC.GetAllocatedBytesForCurrentThread();
        // Fifty frames are five seconds, so the count includes repeated calls and several turns of
        // the endless tween, not just idle waiting.
        Frames(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
