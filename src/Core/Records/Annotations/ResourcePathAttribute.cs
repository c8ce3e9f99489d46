namespace Vexmoor.Core;

/// <summary>Marks a field that holds the key of a resource.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ResourcePathAttribute(Type? t = null) : PropertyAttribute
{
    /// <summary>The class of the asset; null for a template of scene objects.</summary>
    public Type? Type { get; } = t;
}
