namespace Vexmoor.Engine;

/// <summary>A public member that templates cannot set and copies do not take over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RuntimeAttribute : Attribute;

/// <summary>A component that only works on a rectangle; a template makes its object one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;

/// <summary>A text member that names something of that kind ("text key", "sound"); the content build checks that it exists.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}
