using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>A field of a record and the name of its JSON member.</summary>
public readonly record struct StoredField(string Name, FieldInfo Field);

/// <summary>
/// Which fields of a class are stored: the public ones and those marked <see cref="StoredAttribute"/>, unless they are read-only, marked
/// <see cref="NonSerializedAttribute"/>, or of a kind without a stored form (maps, delegates, abstract classes, <c>object</c>).
/// </summary>
public static class RecordLayout
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, StoredField[]> Layouts = new();

    /// <summary>In declared order, the base class's first.</summary>
    public static ReadOnlySpan<StoredField> Fields(Type type) => Layouts.GetOrAdd(type, Gather);

    /// <summary>The element type of an array or list; null for every other type.</summary>
    public static Type? ElementType(Type type)
    {
        if (type.IsSZArray)
        {
            return type.GetElementType();
        }

        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;
    }

    internal static bool HasStoredForm(Type type)
    {
        if (ElementType(type) is { } element)
        {
            return HasStoredForm(element);
        }

        if (type == typeof(string) || type.IsAssignableTo(typeof(ISerializationHooks)))
        {
            return !type.IsAbstract;
        }

        return !type.IsAbstract && type != typeof(object) && Nullable.GetUnderlyingType(type) is null
            && !type.IsAssignableTo(typeof(IEnumerable)) && !type.IsAssignableTo(typeof(Delegate));
    }

    private static StoredField[] Gather(Type type)
    {
        bool lowerCase = type.Namespace == typeof(Vector2).Namespace || type == typeof(Color);
        var stored = new List<StoredField>();
        if (type.BaseType is { } baseType)
        {
            stored.AddRange(Fields(baseType));
        }

        foreach (FieldInfo field in type.GetFields(OwnFields))
        {
            if (IsStored(field))
            {
                stored.Add(new StoredField(lowerCase ? field.Name.ToLowerInvariant() : field.Name, field));
            }
        }

        return [.. stored];
    }

    private static bool IsStored(FieldInfo field) =>
        (field.IsPublic || field.HasAttr<StoredAttribute>()) && !field.IsInitOnly && !field.HasAttr<NonSerializedAttribute>()
        && HasStoredForm(field.FieldType);
}
