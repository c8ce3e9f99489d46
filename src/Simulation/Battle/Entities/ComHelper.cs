using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>Reads what component classes declare.</summary>
public static class ComHelper
{
    public static List<Type> GetCompoentRequirements(Type type) =>
        type?.GetCustomAttributes<RequireComAttribute>(true).SelectMany(tag => tag.RequireTypes).Distinct().ToList() ?? [];

    /// <summary>The oldest ancestor that is a kind of component, not <see cref="ComBase"/> or a helper that several kinds share.</summary>
    public static Type? GetBaseComType(Type type)
    {
        while (type?.BaseType is { IsGenericType: false } parent && parent != typeof(ComBase) && parent != typeof(ComFollower))
        {
            type = parent;
        }

        return type;
    }
}
