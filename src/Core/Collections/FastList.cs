using System.Collections;

namespace Vexmoor.Core;

/// <summary>The list of the hot paths: its storage is public, and positions are checked against the storage, not the count.</summary>
public sealed class FastList<T> : IList<T>, IReadOnlyList<T>, FastEnumerable<T>
{
    public const int DefaultCapacity = 8;

    /// <summary>The storage. Slots from <see cref="Count"/> on hold defaults or leftovers.</summary>
    public T[] InnerArray;

    public FastList() : this(DefaultCapacity)
    {
    }

    public FastList(int startCapacity) => InnerArray = startCapacity == 0 ? [] : new T[startCapacity];

    /// <summary>Takes the array itself as its storage, without a copy.</summary>
    public FastList(T[] startArray)
    {
        InnerArray = startArray;
        Count = startArray.Length;
    }

    public FastList(FastList<T> copyList)
    {
        InnerArray = [.. copyList.InnerArray];
        Count = copyList.Count;
    }

    public int Count { get; private set; }

    public bool IsReadOnly => false;

    public T[] TrimmedArray => ToArray();

    public T this[int index]
    {
        get => InnerArray[index];
        set => InnerArray[index] = value;
    }

    public void Add(T item)
    {
        EnsureCapacity(Count + 1);
        InnerArray[Count++] = item;
    }

    public void AddRange(FastList<T> items) => AddRange(items.InnerArray, 0, items.Count);

    public void AddRange(T[] items) => AddRange(items, 0, items.Length);

    public void AddRange(T[] items, int startIndex, int count)
    {
        EnsureCapacity(Count + count + 1);
        Array.Copy(items, startIndex, InnerArray, Count, count);
        Count += count;
    }

    public void Insert(int index, T item)
    {
        EnsureCapacity(Count + 1);
        Array.Copy(InnerArray, index, InnerArray, index + 1, Count - index);
        InnerArray[index] = item;
        Count++;
    }

    public int IndexOf(T item) => Array.IndexOf(InnerArray, item, 0, Count);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public bool Remove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0)
        {
            RemoveAt(index);
        }

        return index >= 0;
    }

    public bool FastRemove(T item)
    {
        int index = IndexOf(item);
        if (index >= 0)
        {
            FastRemoveAt(index);
        }

        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        InnerArray[index] = default!;
        RemoveRange(index, 1);
    }

    /// <summary>The last element fills the hole, so a forward walk must look at the same position again.</summary>
    public void FastRemoveAt(int index)
    {
        InnerArray[index] = PopLast();
        InnerArray[Count] = default!;
    }

    public void RemoveRange(int index, int count)
    {
        Array.Copy(InnerArray, index + count, InnerArray, index, Count - index - count);
        Count -= count;
    }

    public T PopLast()
    {
        T? last = InnerArray[Count - 1];
        Count--;
        return last;
    }

    /// <summary>Leaves the storage as it is; <see cref="DeepClear"/> also lets go of the elements.</summary>
    public void Clear() => Count = 0;

    public void DeepClear()
    {
        Array.Clear(InnerArray);
        Count = 0;
    }

    public void EnsureCapacity(int min)
    {
        if (InnerArray.Length < min)
        {
            Array.Resize(ref InnerArray, Math.Max(2 * InnerArray.Length, min));
        }
    }

    public void Reverse() => Array.Reverse(InnerArray, 0, Count);

    public T[] ToArray() => InnerArray[..Count];

    public void CopyTo(T[] array, int arrayIndex) => Array.Copy(InnerArray, 0, array, arrayIndex, Count);

    public void CopyTo(FastList<T> target)
    {
        target.EnsureCapacity(InnerArray.Length);
        CopyTo(target.InnerArray, 0);
        target.Count = Count;
    }

    public void Enumerate(FastList<T> output)
    {
        output.Clear();
        output.AddRange(this);
    }

    public ListEnumerator<T> GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => Describe(nameof(FastList<>));

    internal string Describe(string container) => Count == 0 ? container : $"{container}: {string.Join(", ", this)}";
}
