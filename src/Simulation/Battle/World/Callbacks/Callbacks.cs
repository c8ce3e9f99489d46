using System.Runtime.CompilerServices;

namespace Vexmoor.Simulation;

/// <summary>
/// An ordered list of handlers that allocates nothing once it has grown. A call sees the list as it was when the call began.
/// Keep it in a field, never copy it, and subscribe with a delegate that is itself kept in a field: a method group allocates.
/// </summary>
public struct Callbacks<THandler> where THandler : Delegate
{
    // Most lists never have a second handler, and so need no array.
    private object _first;
    private object[] _others;
    private int _count;

    public readonly bool IsEmpty => _count == 0;

    private object this[int index]
    {
        readonly get => index == 0 ? _first : _others[index - 1];
        set
        {
            if (index == 0)
            {
                _first = value;
            }
            else
            {
                _others[index - 1] = value;
            }
        }
    }

    public void operator +=(THandler handler)
    {
        if (handler == null)
        {
            return;
        }

        if (_count > (_others?.Length ?? 0))
        {
            Array.Resize(ref _others, Math.Max(4, _count * 2));
        }

        this[_count++] = handler;
    }

    /// <summary>Takes out the latest subscription of the same method on the same object.</summary>
    public void operator -=(THandler handler)
    {
        for (int i = _count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(this[i], handler) && !this[i].Equals(handler))
            {
                continue;
            }

            for (_count--; i < _count; i++)
            {
                this[i] = this[i + 1];
            }

            this[_count] = null;
            return;
        }
    }

    public void Clear()
    {
        while (_count > 0)
        {
            this[--_count] = null;
        }
    }

    public readonly Enumerator GetEnumerator() => new(_first, _others, _count);

    /// <summary>Walks a snapshot of the handlers.</summary>
    public ref struct Enumerator
    {
        private readonly int _start;
        private readonly int _count;
        private object _current;
        private int _index;

        internal Enumerator(object first, object[] others, int count)
        {
            _count = count;
            _current = first;
            if (count > 1)
            {
                _start = HandlerStack.Push(others, count - 1);
            }
        }

        public readonly THandler Current => Unsafe.As<THandler>(_current);

        public bool MoveNext()
        {
            if (_index == _count)
            {
                return false;
            }

            if (_index > 0)
            {
                _current = HandlerStack.At(_start + _index - 1);
            }

            _index++;
            return true;
        }

        public readonly void Dispose()
        {
            if (_count > 1)
            {
                HandlerStack.PopTo(_start);
            }
        }
    }
}
