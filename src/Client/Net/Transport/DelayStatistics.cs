namespace Vexmoor.Client;

/// <summary>Round trips of one connection in whole milliseconds: the average of the last five, and the extremes of all.</summary>
internal sealed class DelayStatistics
{
    private const int WindowSize = 5;

    private readonly Queue<float> _window = new(WindowSize + 1);
    private double _sum;

    public float Last { get; private set; }

    public float Min { get; private set; }

    public float Max { get; private set; }

    public float Average => _window.Count == 0 ? 0 : (float)(_sum / _window.Count);

    public void Add(long milliseconds)
    {
        Last = milliseconds;
        Min = _window.Count == 0 ? Last : Math.Min(Min, Last);
        Max = _window.Count == 0 ? Last : Math.Max(Max, Last);
        _window.Enqueue(Last);
        _sum += Last;
        if (_window.Count > WindowSize)
        {
            _sum -= _window.Dequeue();
        }
    }
}
