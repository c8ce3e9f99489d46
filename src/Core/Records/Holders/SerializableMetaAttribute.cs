namespace Vexmoor.Core;

/// <summary>Names the base of the classes that a holder may name; any other class counts as unknown to it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SerializableMetaAttribute(Type typeKey) : Attribute
{
    public Type TypeKey { get; } = typeKey;
}
