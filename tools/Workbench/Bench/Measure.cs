using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>Time and heap bytes of one operation.</summary>
public readonly record struct Cost(double Nanoseconds, double Bytes)
{
    public double Microseconds => Nanoseconds / 1e3;

    public double Milliseconds => Nanoseconds / 1e6;
}

/// <summary>The plain loop that all measurements share.</summary>
public static class Measure
{
    private const int Rounds = 9;
    private const int Batch = 1000;
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(0.5);
    private static readonly TimeSpan Round = TimeSpan.FromSeconds(0.04);

    /// <summary>
    /// Calls <paramref name="work"/> until it is compiled at its best, then gives the quietest of several rounds.
    /// Work too short to be timed alone loops inside and says how many <paramref name="operations"/> one call does.
    /// </summary>
    public static Cost Run(Action work, int operations = 1)
    {
        Repeat(work, operations, WarmUp);
        Cost[] rounds = [.. Enumerable.Range(0, Rounds).Select(_ => Repeat(work, operations, Round))];
        return new Cost(rounds.Min(round => round.Nanoseconds), rounds.Average(round => round.Bytes));
    }

    /// <summary>The cost of one call that is too short to be timed alone. <paramref name="afterBatch"/> follows every thousand.</summary>
    public static Cost Each(Action call, Action? afterBatch = null)
    {
        return Run(RunBatch, Batch);

        void RunBatch()
        {
            for (int i = 0; i < Batch; i++)
            {
                call();
            }

            afterBatch?.Invoke();
        }
    }

    private static Cost Repeat(Action work, int operations, TimeSpan duration)
    {
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        double done = 0;
        TimeSpan elapsed;
        do
        {
            work();
            done += operations;
            elapsed = Stopwatch.GetElapsedTime(start);
        }
        while (elapsed < duration);
        return new Cost(elapsed.TotalNanoseconds / done, (GC.GetAllocatedBytesForCurrentThread() - bytes) / done);
    }
}
