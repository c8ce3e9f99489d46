namespace Vexmoor.Workbench;

/// <summary>Finds the commands, measurements and gallery scenes of this program.</summary>
public static class Discovery
{
    public static IEnumerable<Type> TypesOf<T>() =>
        typeof(Discovery).Assembly.GetExportedTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(T)));

    public static IEnumerable<T> CreateAll<T>() => TypesOf<T>().Select(type => (T)Activator.CreateInstance(type)!);
}
