/*
 * Finds by reflection the public fields and properties of a class that markup may set, and reads
 * or writes them on an instance. Of builds the list for a type once and keeps it in a dictionary
 * shared by all threads; the base class's list, fetched through Of again, goes before the type's
 * own. Find searches that list, and Get and Set then hide whether a field or a property lies
 * behind the entry.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>A public field or property that templates set and copies take over.</summary>
internal sealed class Member
{
    private static readonly ConcurrentDictionary<Type, Member[]> ByType = [];

    /// <summary>
    /// Stays null until IsRequiredPart is first asked; the entry is cached, so the nullability
    /// lookup is not repeated for every component.
    /// </summary>
    private bool? _isRequiredPart;

    private Member(MemberInfo info, Type type) => (Info, Type) = (info, type);

    public MemberInfo Info { get; }

    public Type Type { get; }

    public string Name => Info.Name;

    /// <summary>The name as templates spell it.</summary>
    public string AttributeName => char.ToLowerInvariant(Name[0]) + Name[1..];

    public bool IsSignal => Type.IsSubclassOf(typeof(SignalBase));

    /// <summary>A field for an object or a component that is declared never to be null.</summary>
    public bool IsRequiredPart =>
        _isRequiredPart ??= Info is FieldInfo part && (Type == typeof(SceneObject) || Type.IsSubclassOf(typeof(Component)))
        && new NullabilityInfoContext().Create(part).ReadState == NullabilityState.NotNull;

    /// <summary>Base classes first, each in the order of declaration, fields before properties.</summary>
    public static Member[] Of(Type type) => ByType.GetOrAdd(type, static type => [.. Inherited(type), .. Declared(type)]);

    /// <summary>
    /// Ignores case, so "fontSize" finds FontSize. Where two names match, the one from the base
    /// class wins because it comes first.
    /// </summary>
    public static Member? Find(Type type, string name) =>
        Array.Find(Of(type), member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    public object? Get(object owner) => Info is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)Info).GetValue(owner);

    /// <summary>
    /// A property setter's own exception comes through unwrapped, so a report shows its message and
    /// not that of a TargetInvocationException.
    /// </summary>
    public void Set(object owner, object? value)
    {
        if (Info is FieldInfo field)
        {
            field.SetValue(owner, value);
        }
        else
        {
            ((PropertyInfo)Info).SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
    }

    private static Member[] Inherited(Type type) => type.BaseType == null ? [] : Of(type.BaseType);

    private static IEnumerable<Member> Declared(Type type)
    {
        const BindingFlags Own = BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        // A signal passes without being writable, since it is bound in place and not replaced.
        static bool IsAuthored(MemberInfo info, Type type, bool isWritable) =>
            (isWritable || type.IsSubclassOf(typeof(SignalBase)))
            && !type.IsSubclassOf(typeof(Delegate)) && !type.IsByRefLike && !info.IsDefined(typeof(RuntimeAttribute));

        foreach (FieldInfo field in type.GetFields(Own))
        {
            if (IsAuthored(field, field.FieldType, !field.IsInitOnly))
            {
                yield return new Member(field, field.FieldType);
            }
        }

        foreach (PropertyInfo property in type.GetProperties(Own))
        {
            // An override is skipped because the base class has already listed the property, and
            // an indexer because it needs arguments.
            bool isOwnGetter = property.GetGetMethod() is { } getter && getter.GetBaseDefinition() == getter
                && getter.GetParameters() is [];
            if (isOwnGetter && IsAuthored(property, property.PropertyType, property.GetSetMethod() != null))
            {
                yield return new Member(property, property.PropertyType);
            }
        }
    }
}
