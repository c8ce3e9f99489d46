namespace Vexmoor.Engine;

/// <summary>A text member that names something of that kind ("text key", "sound"); the content build checks that it exists.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NamesAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;
}
