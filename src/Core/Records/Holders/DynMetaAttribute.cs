namespace Vexmoor.Core;

/// <summary>Names the per-instance records that a component class reads.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DynMetaAttribute(params Type[] metaTypes) : Attribute
{
    public Type[] MetaTypes { get; } = metaTypes;
}
