namespace Vexmoor.Core;

/// <summary>The circular storage under the queues. Position 0 is the oldest element; it doubles when full and never shrinks.</summary>
public abstract class Ring<T>(int capacity)
{
    private T[] _slots = new T[capacity];
    private int _head;

    public int Count { get; private set; }

    public int Capacity => _slots.Length;

    public T this[int index]
    {
        get => _slots[Slot(index)];
        set => _slots[Slot(index)] = value;
    }

    /// <summary>The oldest element; the default value when there is none.</summary>
    public T Peek() => Count == 0 ? default! : this[0];

    public T PeekTail() => this[Count - 1];

    /// <summary>A position outside the elements means the nearer end.</summary>
    public void Insert(int idx, T val)
    {
        SetCapacity(Count + 1);
        int place = Math.Clamp(idx, 0, Count);
        if (place == 0)
        {
            _head = Slot(Capacity - 1);
        }
        else
        {
            for (int i = Count; i > place; i--)
            {
                this[i] = this[i - 1];
            }
        }

        this[place] = val;
        Count++;
    }

    /// <summary>Moves only the elements before the position, so it is cheap near the front. False outside the elements.</summary>
    public bool RemoveAt(int idx)
    {
        if (idx < 0 || idx >= Count)
        {
            return false;
        }

        for (int i = idx; i > 0; i--)
        {
            this[i] = this[i - 1];
        }

        this[0] = default!;
        _head = Slot(1);
        Count--;
        return true;
    }

    public void SetCapacity(int min)
    {
        if (Capacity < min)
        {
            _slots = CopyInOrder(Math.Max(2 * Capacity, min));
            _head = 0;
        }
    }

    public void FastClear() => Truncate(0);

    public void Clear()
    {
        Array.Clear(_slots);
        FastClear();
    }

    public T[] ToArray() => Count == 0 ? [] : CopyInOrder(Count);

    private protected T TakeOldest()
    {
        T? oldest = Peek();
        RemoveAt(0);
        return oldest;
    }

    private protected void Truncate(int count) => Count = count;

    private int Slot(int position) => (_head + position) % _slots.Length;

    private T[] CopyInOrder(int length)
    {
        var copy = new T[length];
        for (int i = 0; i < Count; i++)
        {
            copy[i] = this[i];
        }

        return copy;
    }
}
