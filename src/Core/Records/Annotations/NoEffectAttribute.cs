namespace Vexmoor.Core;

/// <summary>Marks a record field that stored files may hold, but nothing in the game depends on. The content build refuses it.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NoEffectAttribute(string? instead = null) : Attribute
{
    /// <summary>What a designer uses in its place; null for nothing.</summary>
    public string? Instead { get; } = instead;
}
