/*
 * Stores versioned handles in place of objects, so that a reader gets either the object that was
 * put in or null. Writing records the object's pool version, and each read compares it again. Dead
 * entries keep their index and still count until Trim removes them.
 */
using System.Collections;

namespace Vexmoor.Core;

/// <summary>A list of handles: an entry whose object has gone back to its pool reads as null until the list is trimmed.</summary>
public sealed class PoolObjectHandleList<T>(int capacity) : IList<T?> where T : class, IVersionObject
{
    public const int DefaultCapacity = 8;

    private readonly FastList<PoolObjectHandle<T>> _handles = new(capacity);

    public PoolObjectHandleList() : this(0)
    {
    }

    public int Count => _handles.Count;

    public int Capacity => _handles.InnerArray.Length;

    public bool IsReadOnly => false;

    public T? this[int index]
    {
        get => _handles[index].Value;
        // The implicit conversion takes the version at this moment, so an object must be stored
        // after it was handed out, not before its recycling.
        set => _handles[index] = value;
    }

    public void Add(T? item) => Insert(Count, item);

    public void Insert(int index, T? item)
    {
        EnsureCapacity(Count + 1);
        _handles.Insert(index, item);
    }

    public void RemoveAt(int index) => RemoveRange(index, 1);

    public void RemoveRange(int index, int count) => _handles.RemoveRange(index, count);

    public int IndexOf(T? item)
    {
        for (int i = 0; i < Count; i++)
        {
            // Dead entries read as null, so a search for null finds the first dead or empty one,
            // and Remove(null) drops it.
            if (ReferenceEquals(this[i], item))
            {
                return i;
            }
        }

        return -1;
    }

    public bool Contains(T? item) => IndexOf(item) >= 0;

    public bool Remove(T? item)
    {
        int index = IndexOf(item);
        if (index >= 0)
        {
            RemoveAt(index);
        }

        return index >= 0;
    }

    public void Clear() => _handles.DeepClear();

    public void FastClear() => _handles.Clear();

    /// <summary>Copies as many entries as fit.</summary>
    public void CopyTo(T?[] array, int arrayIndex)
    {
        // With 5 entries, an array of 6 and arrayIndex 3, it copies 3; an arrayIndex past the end
        // copies nothing.
        for (int i = 0; i < Math.Min(Count, array.Length - arrayIndex); i++)
        {
            array[arrayIndex + i] = this[i];
        }
    }

    /// <summary>Drops the dead entries; the others keep their order.</summary>
    public void Trim()
    {
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            if (_handles[i].HasValue)
            {
                // kept never exceeds i, so no unread entry is overwritten. For living, dead,
                // living, the third moves to index 1 and RemoveRange(2, 1) cuts the tail. Copying
                // the handle also keeps its recorded version.
                _handles[kept++] = _handles[i];
            }
        }

        RemoveRange(kept, Count - kept);
    }

    /// <summary>
    /// Avoids tiny first steps: at capacity 0, a min of 1 asks for 8, while at capacity 8 a min of
    /// 9 is passed on as it is.
    /// </summary>
    public void EnsureCapacity(int min) => _handles.EnsureCapacity(2 * Capacity < min ? Math.Max(DefaultCapacity, min) : min);

    public ListEnumerator<T?> GetEnumerator() => new(this);

    IEnumerator<T?> IEnumerable<T?>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
