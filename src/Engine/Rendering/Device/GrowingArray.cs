namespace Vexmoor.Engine;

/// <summary>A list of plain values that hands out spans to fill, and keeps its memory when it is cleared.</summary>
internal sealed class GrowingArray<T>(int capacity = 0)
    where T : unmanaged
{
    private T[] _items = new T[capacity];

    public int Count { get; private set; }

    public Span<T> Span => _items.AsSpan(0, Count);

    public void Clear() => Count = 0;

    /// <summary>Adds places with unknown content. The span is good until the next call.</summary>
    public Span<T> Append(int count)
    {
        if (Count + count > _items.Length)
        {
            Array.Resize(ref _items, Math.Max(Count + count, _items.Length * 2));
        }

        Count += count;
        return _items.AsSpan(Count - count, count);
    }
}
