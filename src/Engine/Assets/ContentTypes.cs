using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>The classes that content may name, by short name: the engine's own and those of the programs on top of it.</summary>
public static class ContentTypes
{
    private static readonly HashSet<Assembly> Known = [];
    private static readonly Dictionary<string, List<Type>> ByName = [];

    static ContentTypes() => Add(typeof(ContentTypes).Assembly);

    public static void Add(Assembly assembly)
    {
        if (!Known.Add(assembly))
        {
            return;
        }

        foreach (Type type in assembly.GetExportedTypes().Where(type => !type.IsAbstract && !type.ContainsGenericParameters))
        {
            if (!ByName.TryGetValue(type.Name, out List<Type>? types))
            {
                ByName[type.Name] = types = [];
            }

            types.Add(type);
        }
    }

    /// <summary>None unless the class belongs to <paramref name="family"/>.</summary>
    public static Type? Find(string name, Type family) => ByName.GetValueOrDefault(name)?.Find(family.IsAssignableFrom);

    public static IEnumerable<string> NamesOf(Type family) => ByName.Keys.Where(name => Find(name, family) != null);
}
