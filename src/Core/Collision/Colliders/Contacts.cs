using System.Collections;

namespace Vexmoor.Core;

/// <summary>A lazy walk over the colliders that one touches, or over their owners' objects. Do not keep it across a step.</summary>
public struct Contacts<T> : IEnumerable<T>, IEnumerator<T> where T : class
{
    private readonly uint? _layers;
    private readonly uint? _seeking;
    private readonly bool _onlyTouching;
    private CollisionInfo? _next;

    /// <param name="layers">The other collider must belong to one of these.</param>
    /// <param name="seeking">The other collider must look for one of these.</param>
    internal Contacts(CollisionInfo? first, uint? layers = null, uint? seeking = null, bool onlyTouching = true)
    {
        _next = first;
        _layers = layers;
        _seeking = seeking;
        _onlyTouching = onlyTouching;
    }

    public T Current { get; private set; } = null!;

    readonly object IEnumerator.Current => Current;

    public bool MoveNext()
    {
        while (_next is { } entry)
        {
            _next = entry.Next;
            if (Takes(entry) && (typeof(T) == typeof(SimCollider) ? entry.Other : entry.Other.UserData) is T item)
            {
                Current = item;
                return true;
            }
        }

        return false;
    }

    public readonly Contacts<T> GetEnumerator() => this;

    readonly IEnumerator<T> IEnumerable<T>.GetEnumerator() => this;

    readonly IEnumerator IEnumerable.GetEnumerator() => this;

    readonly void IEnumerator.Reset() => throw new NotSupportedException("Ask the collider again instead.");

    public void Dispose() => _next = null;

    internal T? Find(Func<T, bool>? predicate)
    {
        while (MoveNext())
        {
            if (predicate is null || predicate(Current))
            {
                return Current;
            }
        }

        return null;
    }

    private readonly bool Takes(CollisionInfo entry) =>
        (entry.Pair.InCollision || !_onlyTouching)
        && (_layers is null || (entry.Other.Mask & _layers) != 0)
        && (_seeking is null || (entry.Other.TargetMask & _seeking) != 0);
}
