namespace Vexmoor.Core;

/// <summary>Marks a field that holds a key of the language table.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class TextKeyAttribute(string? prefix = null) : PropertyAttribute
{
    public string Prefix { get; } = prefix ?? "";
}
