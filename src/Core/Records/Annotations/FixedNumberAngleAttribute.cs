namespace Vexmoor.Core;

/// <summary>Tells a record editor that a field holds a fixed-point angle up to a limit.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FixedNumberAngleAttribute(double max) : Attribute
{
    public double Max { get; } = max;
}
