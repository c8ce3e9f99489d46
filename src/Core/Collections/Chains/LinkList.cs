namespace Vexmoor.Core;

/// <summary>A chain with both ends that refuses removals while one of its walks is running. Adding is always allowed.</summary>
public sealed class LinkList<T> where T : LinkNode<T>
{
    private T? _first;
    private int _lockDepth;

    public T? First => _first;

    public T? Last { get; private set; }

    public bool Empty => _first is null;

    public bool CanRemove => _lockDepth == 0;

    public bool Add(T? t)
    {
        if (t is null)
        {
            return false;
        }

        t.LinkAfter(Last);
        _first ??= t;
        Last = t;
        return true;
    }

    /// <summary>Without an anchor the node is appended.</summary>
    public bool Insert(T? t, T? anchor)
    {
        if (t is null || anchor is null)
        {
            return Add(t);
        }

        t.LinkBefore(anchor);
        if (anchor == _first)
        {
            _first = t;
        }

        return true;
    }

    public bool Remove(T? t, Action<T>? act = null)
    {
        if (t is null || !CanRemove)
        {
            return false;
        }

        if (t == Last)
        {
            Last = t.Prev;
        }

        t.RemoveFromList(ref _first);
        act?.Invoke(t);
        return true;
    }

    public bool Clear(Action<T>? act = null) => RemoveWhere(static _ => true, act);

    public bool RemoveWhere(Func<T, bool> pred, Action<T>? act = null)
    {
        if (!CanRemove)
        {
            return false;
        }

        for (T? node = _first, next; node is not null; node = next)
        {
            next = node.Next;
            if (pred(node))
            {
                Remove(node, act);
            }
        }

        return true;
    }

    public void Foreach(Action<T> action)
    {
        using var walk = new Walk(this);
        _first.ForEach(action);
    }

    public void InvForeach(Action<T> action)
    {
        using var walk = new Walk(this);
        for (T? node = Last; node is not null; node = node.Prev)
        {
            action(node);
        }
    }

    public T? FindFirst(Func<T, bool> pred)
    {
        using var walk = new Walk(this);
        return _first.FindFirst(pred);
    }

    public Enumerator GetEnumerator() => new(_first);

    /// <summary>Walks from the first node to the last, without locking the list.</summary>
    public struct Enumerator(T? start)
    {
        private T? _current;

        public readonly T Current => _current!;

        public bool MoveNext()
        {
            T? next = _current is null ? start : _current.Next;
            _current = next ?? _current;
            return next is not null;
        }

        public void Reset() => _current = null;
    }

    private readonly ref struct Walk
    {
        private readonly LinkList<T> _list;

        public Walk(LinkList<T> list)
        {
            _list = list;
            list._lockDepth++;
        }

        public void Dispose() => _list._lockDepth--;
    }
}
