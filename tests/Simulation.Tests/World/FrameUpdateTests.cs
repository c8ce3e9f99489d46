/*
 * Checks the order in which work runs inside a frame, the waits of routines and the calling of
 * listeners. Say builds actions that append a letter to _log, so the finished string is the order
 * of the calls. The routine test uses the inherited board instead and reads the times at which
 * marks appear on the hero.
 */
using static Vexmoor.Simulation.FrameUpdatePriority;

namespace Vexmoor.Simulation.Tests;

public class FrameUpdateTests : EffectTest
{
    private string _log = "";

    [Fact]
    public void WorkRunsByPriorityAndCallbacksBeforeUpdaters()
    {
        // Work is added out of order on purpose. Common comes before Unit and Unit before
        // Transform; within Transform the callback c goes before the updaters d and e, which keep
        // the order in which they were added.
        var list = new FrameUpdateList();
        list.Add(Transform, new Updater(Say("d")));
        list.Add(Common, Say("a"));
        list.Add(Transform, new Updater(Say("e")));
        list.Add(Transform, Say("c"));
        list.Add(Unit, Say("b"));
        list.Process();

        Assert.Equal("abcde", _log);
    }

    [Fact]
    public void WhatIsAddedOrRemovedInAPassCountsFromWhereThePassStands()
    {
        var list = new FrameUpdateList();
        FrameUpdatorNode doomed = list.Add(Move, Say("x")), first = null;
        first = list.Add(Unit, () =>
        {
            // The pass stands at Unit, so b and c still run in it, while a belongs to a priority
            // already passed and waits for the next. The x is removed before its turn and never
            // speaks, which gives bc and then abc.
            first.Removed = doomed.Removed = true;
            list.Add(Common, Say("a"));
            list.Add(Unit, Say("b"));
            list.Add(Late, Say("c"));
        });
        list.Process();
        list.Process();

        Assert.Equal("bcabc", _log);
    }

    [Fact]
    public void ARoutineWaitsWholeFramesUntilItIsStopped()
    {
        IEnumerator<int> Routine()
        {
            foreach (int waitMs in new[] { 100, 0, 150, 75, 75 })
            {
                Function.ExecFunction(Mark(), Board.Area, Hero, Hero);
                yield return waitMs;
            }
        }

        IEnumerator<int> routine = Routine();
        Board.Area.StartCoroutine(routine);
        // A wait is rounded up to whole frames of 75 ms, and a wait of 0 still costs one: 100 ms
        // lead from 75 to 225, 0 to 300, and 150 to 450. Two more marks would follow if the
        // routine were not stopped.
        Assert.Equal([75, 225, 300, 450], MarkTimes(Hero, 6));

        Board.Area.StopCoroutine(routine);
        Assert.Empty(MarkTimes(Hero, 3));
    }

    [Fact]
    public void ACallSeesItsListenersAsTheyWereAndSurvivesOneThatThrows()
    {
        Callbacks<Action> callbacks = default;
        Action last = Say("b");
        // The first call still reaches b, although this listener has just removed it, and not the
        // c that it adds. The second call reaches that c but not the one added meanwhile. The
        // listener that throws is reported both times without stopping those after it.
        callbacks += () =>
        {
            callbacks -= last;
            callbacks += Say("c");
        };
        callbacks += () => throw new InvalidOperationException();
        callbacks += last;
        callbacks.Invoke();
        callbacks.Invoke();

        Assert.Equal(("bc", 2), (_log, Board.TakeErrors().Length));
    }

    private Action Say(string word) => () => _log += word;

    private sealed class Updater(Action work) : IFrameUpdator
    {
        public void UpdateFrame() => work();
    }
}
