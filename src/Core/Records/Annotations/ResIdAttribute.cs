namespace Vexmoor.Core;

/// <summary>Marks a field that holds ids of one family of records; descriptions follow it to the record.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ResIdAttribute(Type t, bool canSelect = true) : PropertyAttribute
{
    public Type ResType { get; } = t;

    public ResourceAttribute? ResAttr { get; } = t.GetFirstAttr<ResourceAttribute>();

    public bool CanSelect { get; } = canSelect;
}
