using System.Runtime.CompilerServices;

namespace Vexmoor.Simulation;

/// <summary>
/// An ordered list of handlers that allocates nothing once it has grown. A call sees the list as it was when the call began.
/// Keep it in a field, never copy it, and subscribe with a delegate that is itself kept in a field: a method group allocates.
/// </summary>
public struct Callbacks<THandler> where THandler : Delegate
{
    private object[] _handlers;
    private int _count;

    public readonly bool IsEmpty => _count == 0;

    public void operator +=(THandler handler)
    {
        if (handler == null)
            return;
        if (_handlers == null || _count == _handlers.Length)
            Array.Resize(ref _handlers, Math.Max(4, _count * 2));
        _handlers[_count++] = handler;
    }

    /// <summary>Takes out the latest subscription of the same method on the same object.</summary>
    public void operator -=(THandler handler)
    {
        for (int i = _count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(_handlers[i], handler) && !_handlers[i].Equals(handler))
                continue;
            _count--;
            Array.Copy(_handlers, i + 1, _handlers, i, _count - i);
            _handlers[_count] = null;
            return;
        }
    }

    public void Clear()
    {
        while (_count > 0)
            _handlers[--_count] = null;
    }

    public readonly Enumerator GetEnumerator() => new(_handlers, _count);

    /// <summary>Walks a snapshot of the handlers.</summary>
    public ref struct Enumerator
    {
        private readonly int _start;
        private readonly int _count;
        private object _current;
        private int _index;

        internal Enumerator(object[] handlers, int count)
        {
            _count = count;
            if (count == 1)
                _current = handlers[0];
            else if (count > 1)
                _start = HandlerStack.Push(handlers, count);
        }

        public readonly THandler Current => Unsafe.As<THandler>(_current);

        public bool MoveNext()
        {
            if (_index == _count)
                return false;
            if (_count > 1)
                _current = HandlerStack.At(_start + _index);
            _index++;
            return true;
        }

        public readonly void Dispose()
        {
            if (_count > 1)
                HandlerStack.PopTo(_start);
        }
    }
}
