namespace Vexmoor.Core;

/// <summary>Keeps its elements in order and gives them up from either end. Callers test the count before they take.</summary>
public sealed class FastSorter<T>(FastSorter<T>.SortCompare comparer)
{
    public static readonly SortCompare CompareWithIComparable = Comparer<T>.Default.Compare;

    private T[] _slots = new T[4];

    public FastSorter() : this(CompareWithIComparable)
    {
    }

    public delegate int SortCompare(T source, T other);

    public int Count { get; private set; }

    public int Capacity => _slots.Length;

    /// <summary>The slot of the smallest element.</summary>
    public int Offset { get; private set; }

    public void Add(T item)
    {
        int place = FindPlace(item);
        bool touchesEnd = Offset + Count >= Capacity;
        if (Offset > 0 && (touchesEnd || Count - place > place))
        {
            Array.Copy(_slots, Offset, _slots, Offset - 1, place);
            Offset--;
        }
        else
        {
            if (touchesEnd)
            {
                Array.Resize(ref _slots, 2 * Capacity);
            }

            Array.Copy(_slots, Offset + place, _slots, Offset + place + 1, Count - place);
        }

        _slots[Offset + place] = item;
        Count++;
    }

    public T PeekMin() => _slots[Offset];

    public T PeekMax() => _slots[Offset + Count - 1];

    public T PopMin() => Take(Offset, Offset + 1);

    public T PopMax() => Take(Offset + Count - 1, Offset);

    public void Clear(bool fast = true)
    {
        if (!fast)
        {
            Array.Clear(_slots, Offset, Count);
        }

        Count = 0;
        Offset = 0;
    }

    private T Take(int slot, int newOffset)
    {
        T? item = _slots[slot];
        _slots[slot] = default!;
        Count--;
        Offset = Count == 0 ? 0 : newOffset;
        return item;
    }

    // An item goes behind the first equal element that is probed, which need not be the last of them.
    private int FindPlace(T item)
    {
        int min = 0;
        int max = Count;
        while (min < max)
        {
            int middle = min + (max - min) / 2;
            int order = comparer(item, _slots[Offset + middle]);
            if (order == 0)
            {
                return middle + 1;
            }

            (min, max) = order < 0 ? (min, middle) : (middle + 1, max);
        }

        return min;
    }
}
