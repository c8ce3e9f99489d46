using System.Collections.Concurrent;

namespace Vexmoor.Core;

/// <summary>Cached answers to which records belong to a class.</summary>
public static class MetaHelper
{
    private static readonly ConcurrentDictionary<Type, Type?> ResMetaTypeTable = new();
    private static readonly ConcurrentDictionary<Type, Type[]> DynMetaTypeTable = new();
    private static readonly ConcurrentDictionary<Type, Type?> FamilyTable = new();

    public static Type? GetResMetaType(Type? type) =>
        Cached(ResMetaTypeTable, type, static t => t.GetFirstAttr<ResMetaAttribute>()?.MetaType);

    public static Type[]? GetDynMetaTypes(Type? type) => Cached(DynMetaTypeTable, type, static t =>
        [.. (t.GetFirstAttr<DynMetaAttribute>()?.MetaTypes ?? []).Where(typeof(DynMeta).IsAssignableFrom).Distinct()]);

    internal static Type? GetFamily(Type holder) =>
        Cached(FamilyTable, holder, static t => t.GetFirstAttr<SerializableMetaAttribute>()?.TypeKey);

    private static T? Cached<T>(ConcurrentDictionary<Type, T> table, Type? type, Func<Type, T> find) =>
        type is null ? default : table.GetOrAdd(type, find);
}
