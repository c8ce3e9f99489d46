namespace Vexmoor.Client;

/// <summary>The engine's game time as the clock of matches.</summary>
public sealed class GameClock : IMatchClock
{
    public double Time => Engine.Time.Now;

    public float DeltaTime => Engine.Time.Delta;

    public float TimeScale => Engine.Time.Scale;
}
