namespace Vexmoor.Core;

/// <summary>A sequence that is filled at any position and emptied from the front.</summary>
public sealed class RingBuffer<T>() : Ring<T>(64)
{
    public void Push(T val) => Insert(Count, val);

    /// <summary>Drops the first element; false when there is none.</summary>
    public bool Pop() => RemoveAt(0);
}
