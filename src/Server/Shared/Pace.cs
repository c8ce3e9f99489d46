namespace Vexmoor.Server;

/// <summary>Lets one act through in each interval on average, and a few at once.</summary>
internal sealed class Pace(int intervalMs, int burst)
{
    /// <summary>For what is passed on to others at once, who may have slow lines.</summary>
    public static Pace OfTalk => new(intervalMs: 500, burst: 8);

    private long _paidUntilMs;

    public bool TrySpend(long nowMs)
    {
        long paidUntil = Math.Max(_paidUntilMs, nowMs) + intervalMs;
        if (paidUntil - nowMs > intervalMs * burst)
        {
            return false;
        }

        _paidUntilMs = paidUntil;
        return true;
    }
}
