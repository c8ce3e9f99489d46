namespace Vexmoor.ServerTesting;

/// <summary>Time that moves when told. The date can jump ahead without any time-out noticing.</summary>
public sealed class ManualTime(DateTimeOffset start) : TimeProvider
{
    private long _passedTicks;
    private long _jumpedTicks;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Read(ref _passedTicks);

    public override DateTimeOffset GetUtcNow() => start.AddTicks(GetTimestamp() + Interlocked.Read(ref _jumpedTicks));

    public void Pass(TimeSpan span) => Interlocked.Add(ref _passedTicks, span.Ticks);

    public void Jump(TimeSpan span) => Interlocked.Add(ref _jumpedTicks, span.Ticks);
}
