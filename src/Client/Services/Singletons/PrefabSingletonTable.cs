/*
 * Maps the runtime class of each singleton to its component; adding another of the same class
 * replaces the entry, and removal goes by class alone.
 */
namespace Vexmoor.Client;

/// <summary>The live template singletons by their exact classes.</summary>
public static class PrefabSingletonTable
{
    private static readonly Dictionary<Type, Component> Table = [];

    public static IReadOnlyDictionary<Type, Component> SingletonTable => Table;

    public static void AddSingleton(Component singleton) => Table[singleton.GetType()] = singleton;

    public static void RemoveSingleton(Component singleton) => Table.Remove(singleton.GetType());
}
