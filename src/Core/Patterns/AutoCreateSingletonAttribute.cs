namespace Vexmoor.Core;

/// <summary>Makes a singleton class, and its subclasses, come into being on first access.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AutoCreateSingletonAttribute : Attribute
{
    public static bool Check<T>() => typeof(T).HasAttr<AutoCreateSingletonAttribute>();
}
