namespace Vexmoor.Simulation;

/// <summary>The host's game time, constant inside one drawn frame. Only the synchronisers read it.</summary>
public interface IMatchClock
{
    /// <summary>Scaled seconds at the start of this frame.</summary>
    double Time { get; }

    /// <summary>Scaled seconds since the last frame.</summary>
    float DeltaTime { get; }

    float TimeScale { get; }
}
