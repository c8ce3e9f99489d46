/*
 * Bridges a run-time Type to static interface members by closing Typed<T> over it through
 * reflection, once cached, so later calls are plain virtual ones.
 */
using System.Collections.Concurrent;

namespace Vexmoor.Engine;

/// <summary>Reaches the static members of a stored asset class that is known only at run time.</summary>
internal abstract class AssetKind
{
    private static readonly ConcurrentDictionary<Type, AssetKind> ByType = [];

    public abstract Type Type { get; }

    public abstract Asset? Placeholder { get; }

    /// <summary>
    /// Gives null for a null type or one that does not implement IStoredAsset, so callers must
    /// handle an unknown kind.
    /// </summary>
    public static AssetKind? Of(Type? type) => type?.IsAssignableTo(typeof(IStoredAsset)) == true
        ? ByType.GetOrAdd(type, static type => (AssetKind)Activator.CreateInstance(typeof(Typed<>).MakeGenericType(type))!)
        : null;

    public abstract Asset Read(BinaryReader reader);

    private sealed class Typed<T> : AssetKind
        where T : IStoredAsset
    {
        public override Type Type => typeof(T);

        public override Asset? Placeholder => T.Placeholder;

        public override Asset Read(BinaryReader reader) => T.Read(reader);
    }
}
