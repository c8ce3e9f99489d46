namespace Vexmoor.Client;

/// <summary>Thins out the loading progress that the server is told.</summary>
public sealed class ProgressLimiter
{
    private const double ChangedSeconds = 1;
    private const double RepeatedSeconds = 3;

    private double _acceptedAt = double.NegativeInfinity;
    private int _accepted;
    private int _earlyRepeats = 1;

    /// <summary>One offer after a 100 passes however early it comes.</summary>
    public bool Offer(int value, double now)
    {
        bool isDue = now - _acceptedAt >= (value == _accepted && value != 0 ? RepeatedSeconds : ChangedSeconds);
        if (!isDue && (_accepted != 100 || _earlyRepeats <= 0))
        {
            return false;
        }

        _earlyRepeats -= _accepted == 100 ? 1 : 0;
        _accepted = value;
        _acceptedAt = now;
        return true;
    }
}
