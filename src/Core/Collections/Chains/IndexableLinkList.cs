namespace Vexmoor.Core;

/// <summary>Knows its slot in an <see cref="IndexableLinkList{T}"/>; -1 once it was removed.</summary>
public interface IIndexable
{
    int Index { get; set; }
}

public class Indexable : IIndexable
{
    public virtual int Index { get; set; }
}

/// <summary>An ordered list whose elements keep their slot numbers. While it is walked by callback, nothing can be removed.</summary>
public sealed class IndexableLinkList<T> where T : class, IIndexable
{
    public const int DefaultCapicity = 8;

    // All slots form one ring: the elements from _start on, then from _end on the free slots, of which there is always one.
    private (T? Data, int Prev, int Next)[] _slots;
    private int _start;
    private int _end;
    private int _lockDepth;

    public IndexableLinkList(int capicity = DefaultCapicity)
    {
        _slots = new (T?, int, int)[Math.Max(capicity, DefaultCapicity)];
        LinkInOrder();
    }

    public bool Empty => _start == _end;

    public T? First => _slots[_start].Data;

    public bool CanRemove => _lockDepth == 0;

    /// <summary>By slot number, not by place in the order.</summary>
    public T? this[int index] => (uint)index < _slots.Length ? _slots[index].Data : null;

    public void EnsureCapicity(int cap)
    {
        int old = _slots.Length;
        if (cap <= old)
        {
            return;
        }

        Array.Resize(ref _slots, cap);
        int following = _slots[_end].Next;
        for (int slot = old; slot < cap; slot++)
        {
            LinkBefore(following, slot);
        }
    }

    public bool Add(T? data, int index = -1) => data is not null && (index == -1 ? AddEnd(data) : AddAtIndex(data, index));

    public bool AddEnd(T data)
    {
        if (_slots[_end].Next == _start)
        {
            EnsureCapicity(2 * _slots.Length);
        }

        data.Index = _end;
        _slots[_end].Data = data;
        _end = _slots[_end].Next;
        return true;
    }

    /// <summary>Appends the element in a chosen slot; false when that is taken.</summary>
    public bool AddAtIndex(T data, int index)
    {
        if (index < 0 || this[index] is not null)
        {
            return false;
        }

        if (index >= _slots.Length)
        {
            EnsureCapicity(Math.Max(index + 1, 2 * _slots.Length));
        }

        if (index != _end)
        {
            MakeEnd(index);
        }

        return AddEnd(data);
    }

    public bool Remove(T? element) => element is not null && this[element.Index] == element && RemoveAt(element.Index);

    public bool RemoveAt(int index)
    {
        if (!CanRemove || this[index] is not { } element)
        {
            return false;
        }

        element.Index = -1;
        _slots[index].Data = null;
        if (index == _start)
        {
            _start = _slots[index].Next;
        }
        else
        {
            MakeEnd(index);
        }

        return true;
    }

    /// <param name="resetLink">Slots are handed out in the order of their numbers again.</param>
    public bool Clear(bool resetLink = true)
    {
        if (!RemoveWhere(static _ => true))
        {
            return false;
        }

        _start = _end = 0;
        if (resetLink)
        {
            LinkInOrder();
        }

        return true;
    }

    public bool RemoveWhere(Func<T, bool> pred)
    {
        if (!CanRemove)
        {
            return false;
        }

        for (T? element = First; element is not null;)
        {
            T? next = GetNext(element);
            if (pred(element))
            {
                Remove(element);
            }

            element = next;
        }

        return true;
    }

    public T? GetLast(T? node) => node is null ? null : _slots[_slots[node.Index].Prev].Data;

    public T? GetNext(T? node) => node is null ? null : _slots[_slots[node.Index].Next].Data;

    /// <summary>Also reaches the elements that are appended meanwhile.</summary>
    public void Foreach(Action<T> action) => Walk(action, static (call, element) =>
    {
        call(element);
        return false;
    });

    public T? FindFirst(Func<T, bool> pred) => Walk(pred, static (call, element) => call(element));

    public Enumerator GetEnumerator() => new(this);

    private T? Walk<TCall>(TCall call, Func<TCall, T, bool> stopsAt)
    {
        _lockDepth++;
        try
        {
            T? element = First;
            while (element is not null && !stopsAt(call, element))
            {
                element = GetNext(element);
            }

            return element;
        }
        finally
        {
            _lockDepth--;
        }
    }

    // Makes a free slot the one that the next element takes.
    private void MakeEnd(int slot)
    {
        Link(_slots[slot].Prev, _slots[slot].Next);
        LinkBefore(_end, slot);
        (_start, _end) = (Empty ? slot : _start, slot);
    }

    private void LinkInOrder()
    {
        for (int slot = 0; slot < _slots.Length; slot++)
        {
            Link(slot, (slot + 1) % _slots.Length);
        }
    }

    private void LinkBefore(int following, int slot)
    {
        Link(_slots[following].Prev, slot);
        Link(slot, following);
    }

    private void Link(int first, int second) => (_slots[first].Next, _slots[second].Prev) = (second, first);

    public struct Enumerator(IndexableLinkList<T> list)
    {
        private int _slot = -1;

        public readonly T Current => list[_slot]!;

        public bool MoveNext()
        {
            if (_slot != list._end)
            {
                _slot = _slot < 0 ? list._start : list._slots[_slot].Next;
            }

            return _slot != list._end;
        }

        public void Reset() => _slot = -1;
    }
}
