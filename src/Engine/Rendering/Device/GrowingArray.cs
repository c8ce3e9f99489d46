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

    /// <summary>Puts the items in place of a range, which may be longer or shorter.</summary>
    public void Replace(int start, int count, ReadOnlySpan<T> items)
    {
        int rest = Count - start - count;
        Append(Math.Max(0, items.Length - count));
        _items.AsSpan(start + count, rest).CopyTo(_items.AsSpan(start + items.Length));
        items.CopyTo(_items.AsSpan(start));
        Count = start + items.Length + rest;
    }
}
