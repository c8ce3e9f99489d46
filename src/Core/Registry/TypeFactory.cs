using System.Reflection;

namespace Vexmoor.Core;

/// <summary>
/// The registry of tagged classes: it lists a family, finds a class by the short name that data stores, and creates objects.
/// Classes stand in the order of their modules and then of their full names, so moving a file changes nothing.
/// </summary>
public static class TypeFactory
{
    private static readonly List<Assembly> Scanned = [];
    private static readonly Dictionary<string, Type> TypeNameTable = new(StringComparer.Ordinal);
    private static readonly Dictionary<Type, List<Type>> RegisterTable = [];
    private static readonly Dictionary<Type, Func<object>> CreatorTable = [];

    static TypeFactory()
    {
        foreach (string name in (string[])["Vexmoor.Core", "Vexmoor.Simulation", "Vexmoor.Client"])
        {
            if (TryLoad(name) is { } module)
            {
                AddAssembly(module);
            }
        }
    }

    /// <summary>The modules whose classes are known, in order.</summary>
    public static IReadOnlyList<Assembly> Modules => Scanned;

    /// <summary>Adds a module behind the game's own. Tests call it from a module initializer, before any family is read.</summary>
    public static void AddAssembly(Assembly module)
    {
        if (Scanned.Contains(module))
        {
            return;
        }

        Scanned.Add(module);
        Type[] tagged = Array.FindAll(module.GetTypes(), IsTaggedAndConcrete);
        Array.Sort(tagged, static (a, b) => string.CompareOrdinal(a.FullName, b.FullName));
        Array.ForEach(tagged, Register);
    }

    public static IReadOnlyList<Type> GetTypes(Type? key) =>
        key is not null && RegisterTable.TryGetValue(key, out List<Type>? types) ? types : Type.EmptyTypes;

    public static IReadOnlyList<Type> GetTypes(string? keyName) => GetTypes(GetTypeByName(keyName));

    public static Type? GetTypeByName(string? name) => name is null ? null : TypeNameTable.GetValueOrDefault(name);

    public static void RegisterCreator(Type type, Func<object> creator) => CreatorTable[type] = creator;

    /// <summary>Null for a class with neither a creator nor a public constructor without arguments.</summary>
    public static object? CreateInstance(Type? type)
    {
        if (type is null)
        {
            return null;
        }

        if (CreatorTable.TryGetValue(type, out Func<object>? creator))
        {
            return creator();
        }

        bool canConstruct = IsConcrete(type) && (type.IsValueType || type.GetConstructor(Type.EmptyTypes) is not null);
        return canConstruct ? Activator.CreateInstance(type) : null;
    }

    public static object? CreateInstance(string? name) => CreateInstance(GetTypeByName(name));

    private static bool IsConcrete(Type type) => !type.IsAbstract && !type.ContainsGenericParameters;

    private static bool IsTaggedAndConcrete(Type type) =>
        type.IsClass && IsConcrete(type) && type.HasAttr<TypeRegisterAttribute>();

    private static void Register(Type type)
    {
        TypeNameTable[type.Name] = type;
        foreach (TypeRegisterAttribute tag in type.GetCustomAttributes<TypeRegisterAttribute>(inherit: true))
        {
            if (tag.IgnoreType != type)
            {
                tag.OwnerType = type;
                RegisterTable.TryAdd(tag.RegisterKey, []);
                RegisterTable[tag.RegisterKey].Add(type);
            }
        }
    }

    private static Assembly? TryLoad(string name)
    {
        try
        {
            return Assembly.Load(name);
        }
        catch (FileNotFoundException)
        {
            // The server has no client, and some tools have no simulation either.
            return null;
        }
    }
}
