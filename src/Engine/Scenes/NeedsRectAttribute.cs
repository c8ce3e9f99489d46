namespace Vexmoor.Engine;

/// <summary>A component that only works on a rectangle; a template makes its object one.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsRectAttribute : Attribute;
