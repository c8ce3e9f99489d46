namespace Vexmoor.Core;

/// <summary>Enters a class and its subclasses in the <see cref="TypeFactory"/>. Of each kind of tag only the nearest counts.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class TypeRegisterAttribute : Attribute
{
    /// <summary>The kind of tag is itself the key.</summary>
    public TypeRegisterAttribute() => RegisterKey = GetType();

    /// <param name="key">The key to be listed under; a family's base names itself.</param>
    /// <param name="ignoreThisType">The key class is not listed as a member of its own family.</param>
    public TypeRegisterAttribute(Type key, bool ignoreThisType = true)
    {
        RegisterKey = key;
        IgnoreType = ignoreThisType ? key : null;
    }

    public Type RegisterKey { get; }

    public Type? IgnoreType { get; }

    public Type? OwnerType { get; internal set; }
}
