namespace Vexmoor.Simulation;

/// <summary>A clock that moves only when told to, for runs without a window.</summary>
public sealed class ManualClock : IMatchClock
{
    public double Time { get; private set; }

    public float DeltaTime { get; private set; }

    public float TimeScale { get; set; } = 1f;

    /// <summary>Begins the next frame, the given unscaled seconds later.</summary>
    public void Advance(float seconds)
    {
        DeltaTime = seconds * TimeScale;
        Time += DeltaTime;
    }
}
