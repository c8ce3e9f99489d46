namespace Vexmoor.Core;

/// <summary>Names the class of the parameter record that configures a behaviour class; without one, it has no parameters.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ResMetaAttribute(Type? metaType = null) : Attribute
{
    public Type? MetaType { get; } = metaType;
}
