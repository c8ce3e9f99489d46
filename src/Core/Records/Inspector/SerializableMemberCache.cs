using System.Collections.Concurrent;
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>The fields that a record editor lists: the stored ones for which it has a control.</summary>
public static class SerializableMemberCache
{
    private static readonly Type[] DrawablePrimitives =
        [typeof(bool), typeof(int), typeof(uint), typeof(long), typeof(ulong), typeof(float), typeof(double)];

    private static readonly ConcurrentDictionary<Type, FieldInfo[]> TypeMemberDict = new();

    /// <summary>In declared order, the base class's first.</summary>
    public static IReadOnlyList<FieldInfo> GetTypeMembers(Type type) => TypeMemberDict.GetOrAdd(type, Gather);

    public static bool CheckTypeDrawable(Type type)
    {
        if (RecordLayout.ElementType(type) is { } element)
        {
            return CheckTypeDrawable(element);
        }

        return type.IsPrimitive ? DrawablePrimitives.Contains(type) : RecordLayout.HasStoredForm(type);
    }

    private static FieldInfo[] Gather(Type type) =>
        [.. RecordLayout.Fields(type).ToArray().Select(stored => stored.Field).Where(field => CheckTypeDrawable(field.FieldType))];
}
