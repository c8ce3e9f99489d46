namespace Vexmoor.Driving;

/// <summary>
/// A wall clock that moves with the frames. It starts when a test server does, so no run depends on the real date or zone.
/// </summary>
internal sealed class FrameClock : TimeProvider
{
    private readonly DateTimeOffset _start = new TestServerOptions().Start;
    private readonly double _startSeconds = Time.Unscaled;

    public TimeSpan Skipped { get; set; }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (long)Math.Round((Time.Unscaled - _startSeconds) * TimeSpan.TicksPerSecond) + Skipped.Ticks;

    public override DateTimeOffset GetUtcNow() => _start.AddTicks(GetTimestamp());
}
