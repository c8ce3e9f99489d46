namespace Vexmoor.Driving;

/// <summary>A wall clock that starts at the present moment and then moves with the frames.</summary>
internal sealed class FrameClock : TimeProvider
{
    private readonly DateTimeOffset _start = DateTimeOffset.UtcNow;
    private readonly double _startSeconds = Time.Unscaled;

    public TimeSpan Skipped { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (long)Math.Round((Time.Unscaled - _startSeconds) * TimeSpan.TicksPerSecond) + Skipped.Ticks;

    public override DateTimeOffset GetUtcNow() => _start.AddTicks(GetTimestamp());
}
