using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Core;

/// <summary>A reference that reads as empty once its object has gone back to the pool.</summary>
public struct PoolObjectHandle<T>(T? obj) where T : class, IVersionObject
{
    private readonly T? _object = obj;
    private readonly uint _version = obj?.PoolVersion ?? 0;

    public readonly T? Value => _object is not null && _object.PoolVersion == _version ? _object : null;

    [MemberNotNullWhen(true, nameof(Value))]
    public readonly bool HasValue => Value is not null;

    public static implicit operator PoolObjectHandle<T>(T? obj) => new(obj);

    public static implicit operator T?(PoolObjectHandle<T> handle) => handle.Value;

    public void Set(T? obj) => this = new(obj);
}
