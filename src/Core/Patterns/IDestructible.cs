namespace Vexmoor.Core;

/// <summary>An object that can be destroyed while others still refer to it, as those of the engine are.</summary>
public interface IDestructible
{
    bool IsAlive { get; }
}
