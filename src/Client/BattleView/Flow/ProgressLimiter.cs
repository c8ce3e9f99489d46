namespace Vexmoor.Client;

/// <summary>Thins out the loading progress that is shown and told to the server.</summary>
public sealed class ProgressLimiter
{
    private const double ChangedSeconds = 1;
    private const double RepeatedSeconds = 3;

    private double _acceptedAt = double.NegativeInfinity;
    private int _earlyRepeats = 1;

    /// <summary>The last value that was accepted.</summary>
    public int Value { get; private set; }

    /// <summary>One offer after a 100 passes however early it comes.</summary>
    public bool Offer(int value, double now)
    {
        bool isDue = now - _acceptedAt >= (value == Value && value != 0 ? RepeatedSeconds : ChangedSeconds);
        if (!isDue && (Value != 100 || _earlyRepeats <= 0))
        {
            return false;
        }

        _earlyRepeats -= Value == 100 ? 1 : 0;
        Value = value;
        _acceptedAt = now;
        return true;
    }
}
