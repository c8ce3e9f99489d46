using System.Collections;

namespace Vexmoor.Core;

/// <summary>Walks a list by position and reads its count before every step, so the list may change during the walk.</summary>
public struct ListEnumerator<T>(IList<T> list) : IEnumerator<T>
{
    private const int Ended = int.MaxValue;

    private int _next;

    public T Current { get; private set; } = default!;

    readonly object? IEnumerator.Current => Current;

    public bool MoveNext()
    {
        if (_next >= list.Count)
        {
            _next = Ended;
            return false;
        }

        Current = list[_next++];
        return true;
    }

    public readonly void Reset() => throw new NotSupportedException("Start a new enumeration instead.");

    public void Dispose() => _next = Ended;
}
