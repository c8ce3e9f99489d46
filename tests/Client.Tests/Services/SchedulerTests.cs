/*
 * Pins down the order and timing of scheduled tasks by letting A and B each append a letter to
 * _calls while the tests step the frames by hand.
 */
namespace Vexmoor.Client.Tests;

public sealed class SchedulerTests : ClientTest
{
    private string _calls = "";

    private static Scheduler Tasks => Scheduler.Instance;

    [Fact]
    public void TheNewestRunsFirstAndAFailureStarvesNobody()
    {
        Tasks.AddLoopTask(A);
        Tasks.AddLoopTask(() => throw new InvalidOperationException());
        Tasks.AddLoopTask(B, loopCount: 1);
        // Frame one runs B, the throwing task and A; frame two runs only the last two, which gives
        // "baa" and two errors.
        Frames(2);
        Assert.Equal(("baa", 2), (_calls, Errors.Length));
    }

    [Fact]
    public void ATaskAddedInAPassWaitsAndOneCancelledInItDoesNotRun()
    {
        Tasks.AddLoopTask(A);
        Tasks.AddSingleTask(() =>
        {
            Tasks.RemoveTask(A);
            Tasks.AddSingleTask(B);
        });
        Frames();
        Assert.Equal("", _calls);
        Frames(2);
        Assert.Equal("b", _calls);
    }

    [Fact]
    public void AfterAStallATaskCatchesUpOneRunAFrame()
    {
        Tasks.AddLoopTask(A, interval: 0.5f, delay: 0.5f);
        Tasks.AddLoopTask(B);
        // A falls due at 0.5, 1, 1.5 and 2 seconds, so it runs in four successive frames; 2.5 is
        // not reached.
        Frames(1, seconds: 2.1);
        Frames(4, seconds: 0.03);
        Assert.Equal("babababab", _calls);
    }

    [Fact]
    public void CancellingTakesTheNewerOfTwoEqualTasks()
    {
        Tasks.AddSingleTask(A, delay: 1f);
        Tasks.AddSingleTask(A, delay: 5f);
        Tasks.RemoveTask(A);
        Frames(1, seconds: 1);
        Assert.Equal("a", _calls);
    }

    private void A() => _calls += "a";

    private void B() => _calls += "b";
}
