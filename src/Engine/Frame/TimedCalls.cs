/*
 * Holds each scheduled call with its due game time; Run makes those that are due, and Add and
 * Cancel never shift an index, so calls may use both during the pass.
 */
namespace Vexmoor.Engine;

/// <summary>The calls that components scheduled in game time.</summary>
internal static class TimedCalls
{
    // Finished and cancelled entries lose their call and are swept after the pass.
    private static readonly List<Entry> Entries = [];

    public static void Add(Component owner, Action call, float delay, float? interval) =>
        Entries.Add(new Entry(owner, call, Time.Now + delay, interval));

    public static void Cancel(Component owner, Action? call)
    {
        for (int i = 0; i < Entries.Count; i++)
        {
            if (Entries[i].Owner == owner && (call == null || Entries[i].Call == call))
            {
                Entries[i] = Entries[i] with { Call = null };
            }
        }
    }

    public static void Run()
    {
        // The count is taken first, so a call added during the pass waits for the next Run, even
        // with no delay.
        for (int i = 0, count = Entries.Count; i < count; i++)
        {
            Entry entry = Entries[i];
            if (entry.Due > Time.Now + Time.Slack || !entry.Owner.IsAlive)
            {
                continue;
            }

            // Written back before the call, so that a cancel from inside it lasts. With due 1.0,
            // interval 0.1 and now 1.5, the next due is 1.5: missed turns are dropped.
            Entries[i] = entry.Interval is { } interval
                ? entry with { Due = Math.Max(entry.Due + interval, Time.Now) }
                : entry with { Call = null };
            Guarded.Call(entry.Call);
        }
        Entries.RemoveAll(static entry => entry.Call == null || !entry.Owner.IsAlive);
    }

    private readonly record struct Entry(Component Owner, Action? Call, double Due, float? Interval);
}
