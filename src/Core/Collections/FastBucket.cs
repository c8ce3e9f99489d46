namespace Vexmoor.Core;

/// <summary>Keeps elements in numbered slots that stay valid while others come and go. The slot freed last is reused first.</summary>
public sealed class FastBucket<T> : FastEnumerable<T>
{
    private readonly FastList<int> _openSlots = [];
    private (T Item, bool Occupied)[] _slots = new (T, bool)[8];

    public int Count => PeakCount - _openSlots.Count;

    /// <summary>One past the highest slot handed out.</summary>
    public int PeakCount { get; private set; }

    public T this[int index]
    {
        get => IsOccupied(index) ? _slots[index].Item : throw new IndexOutOfRangeException($"Slot {index} is free.");
        set => _slots[index].Item = value;
    }

    /// <summary>Returns the element's slot.</summary>
    public int Add(T item)
    {
        int index = _openSlots.Count > 0 ? _openSlots.PopLast() : PeakCount++;
        Occupy(index, item);
        return index;
    }

    public void InsertAt(T item, int index)
    {
        if (index < PeakCount)
        {
            _openSlots.Remove(index);
        }

        for (; PeakCount <= index; PeakCount++)
        {
            if (PeakCount < index)
            {
                _openSlots.Add(PeakCount);
            }
        }

        Occupy(index, item);
    }

    public void CheckCapacity(int min)
    {
        if (min >= _slots.Length)
        {
            Array.Resize(ref _slots, Math.Max(2 * _slots.Length, min));
        }
    }

    public bool Remove(T item)
    {
        for (int index = 0; index < PeakCount; index++)
        {
            if (SafeRemoveAt(index, item))
            {
                return true;
            }
        }

        return false;
    }

    public void RemoveAt(int index)
    {
        if (IsOccupied(index))
        {
            _openSlots.Add(index);
            _slots[index] = default;
        }
    }

    public bool SafeRemoveAt(int index, T item)
    {
        bool found = ContainsAt(index, item);
        if (found)
        {
            RemoveAt(index);
        }

        return found;
    }

    public bool ContainsAt(int index, T item) => IsOccupied(index) && EqualityComparer<T>.Default.Equals(_slots[index].Item, item);

    public void Clear()
    {
        Array.Clear(_slots, 0, PeakCount);
        _openSlots.Clear();
        PeakCount = 0;
    }

    public void FastClear() => Clear();

    public void Enumerate(FastList<T> output)
    {
        output.Clear();
        foreach ((T? item, bool occupied) in _slots.AsSpan(0, PeakCount))
        {
            if (occupied)
            {
                output.Add(item);
            }
        }
    }

    private bool IsOccupied(int index) => index >= 0 && index < PeakCount && _slots[index].Occupied;

    private void Occupy(int index, T item)
    {
        CheckCapacity(index + 1);
        _slots[index] = (item, true);
    }
}
