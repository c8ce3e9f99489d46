namespace Vexmoor.Core;

/// <summary>Names the template, asset or file that objects of a class are made from.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ResourceConfigAttribute(string resPath, bool useBundle = true) : Attribute
{
    public string ResKey { get; } = resPath;

    /// <summary>The key is loaded through the bundles, not from the built-in resources.</summary>
    public bool UseBundle { get; } = useBundle;

    public static string? GetResouceKey(Type type) => type.GetFirstAttr<ResourceConfigAttribute>()?.ResKey;

    public static string? GetResouceKey<T>() => GetResouceKey(typeof(T));

    public static bool GetUseBundle(Type type) => type.GetFirstAttr<ResourceConfigAttribute>()?.UseBundle ?? false;

    public static bool GetUseBundle<T>() => GetUseBundle(typeof(T));
}
