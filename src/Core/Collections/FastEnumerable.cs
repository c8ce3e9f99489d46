namespace Vexmoor.Core;

/// <summary>A container that can list its elements without allocating.</summary>
public interface FastEnumerable<T>
{
    /// <summary>Replaces the contents of a list with this container's elements.</summary>
    void Enumerate(FastList<T> output);
}
