namespace Vexmoor.Server;

/// <summary>
/// The operations that the clients have yet to run, at one a frame. Were it to grow without bound, a few players together could
/// delay everybody's moves ever further and drive the match ahead of its clock.
/// </summary>
internal sealed class CommandBacklog
{
    private const int MsPerFrame = 75;
    private const int CrowdedFrom = 24;
    private const int ShareWhenCrowded = 3;

    private readonly Queue<(Seat Seat, long RunsAtMs)> _waiting = [];
    private long _lastRunsAtMs;

    public bool HasRoomFor(Seat seat, long nowMs)
    {
        while (_waiting.TryPeek(out var next) && next.RunsAtMs <= nowMs)
        {
            _waiting.Dequeue();
        }

        return _waiting.Count < CrowdedFrom || _waiting.Count(entry => entry.Seat == seat) < ShareWhenCrowded;
    }

    public void Add(Seat seat, long nowMs)
    {
        _lastRunsAtMs = Math.Max(_lastRunsAtMs, nowMs) + MsPerFrame;
        _waiting.Enqueue((seat, _lastRunsAtMs));
    }
}
