namespace Vexmoor.Core;

/// <summary>A source of raw random numbers; <see cref="Extension"/> draws everything else from it.</summary>
public interface IRandom
{
    long NextRandom();
}
