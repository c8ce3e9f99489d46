namespace Vexmoor.Core;

/// <summary>Tells a record editor that a vector field is a rotation (cos, sin).</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class VectorRotationAttribute(bool timescaled = false) : Attribute
{
    public bool Timescaled { get; } = timescaled;
}
