namespace Vexmoor.Core;

/// <summary>A queue that can be searched, and changed at any position.</summary>
public sealed class IndexedQueue<T>(int capacity) : Ring<T>(capacity)
{
    public IndexedQueue() : this(8)
    {
    }

    public void Push(T item) => Insert(Count, item);

    /// <summary>The default value when the queue is empty.</summary>
    public T Pop() => TakeOldest();

    public bool Remove(T val)
    {
        for (int i = 0; i < Count; i++)
        {
            if (EqualityComparer<T>.Default.Equals(this[i], val))
            {
                return RemoveAt(i);
            }
        }

        return false;
    }

    /// <summary>Returns how many elements were removed; the others keep their order.</summary>
    public int RemoveAll(Func<T, bool> match)
    {
        int kept = 0;
        for (int i = 0; i < Count; i++)
        {
            if (!match(this[i]))
            {
                this[kept++] = this[i];
            }
        }

        int removed = Count - kept;
        Truncate(kept);
        return removed;
    }

    public T? FindFirst(Func<T, bool> match)
    {
        for (int i = 0; i < Count; i++)
        {
            if (match(this[i]))
            {
                return this[i];
            }
        }

        return default;
    }

    public T[] FindAll(Func<T, bool> match)
    {
        List<T>? found = null;
        for (int i = 0; i < Count; i++)
        {
            if (match(this[i]))
            {
                (found ??= []).Add(this[i]);
            }
        }

        return found?.ToArray() ?? [];
    }
}
