namespace Vexmoor.Core;

/// <summary>A first-in, first-out queue.</summary>
public sealed class FastQueue<T>(int capacity) : Ring<T>(capacity)
{
    public FastQueue() : this(8)
    {
    }

    public void Add(T item) => Insert(Count, item);

    public T Pop() => TakeOldest();
}
