namespace Vexmoor.Core;

/// <summary>Tells a record editor to draw a vector field relative to its owner.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LocalVisualizeAttribute : Attribute;
