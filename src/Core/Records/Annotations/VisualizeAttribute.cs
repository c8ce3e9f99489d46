namespace Vexmoor.Core;

/// <summary>Tells a record editor to draw a vector field in world coordinates.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class VisualizeAttribute : Attribute;
