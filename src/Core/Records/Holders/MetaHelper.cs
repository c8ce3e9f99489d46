namespace Vexmoor.Core;

/// <summary>Cached answers to which records belong to a class.</summary>
public static class MetaHelper
{
    private static readonly Dictionary<Type, Type?> ResMetaTypeTable = [];
    private static readonly Dictionary<Type, Type[]> DynMetaTypeTable = [];
    private static readonly Dictionary<Type, Type?> FamilyTable = [];

    public static Type? GetResMetaType(Type? type) =>
        Cached(ResMetaTypeTable, type, static t => t.GetFirstAttr<ResMetaAttribute>()?.MetaType);

    public static Type[]? GetDynMetaTypes(Type? type) => Cached(DynMetaTypeTable, type, static t =>
        [.. (t.GetFirstAttr<DynMetaAttribute>()?.MetaTypes ?? []).Where(typeof(DynMeta).IsAssignableFrom).Distinct()]);

    internal static Type? GetFamily(Type holder) =>
        Cached(FamilyTable, holder, static t => t.GetFirstAttr<SerializableMetaAttribute>()?.TypeKey);

    private static T? Cached<T>(Dictionary<Type, T> table, Type? type, Func<Type, T> find)
    {
        if (type is null)
        {
            return default;
        }

        return table.TryGetValue(type, out var known) ? known : table[type] = find(type);
    }
}
