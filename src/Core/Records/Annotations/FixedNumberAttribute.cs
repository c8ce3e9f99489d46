namespace Vexmoor.Core;

/// <summary>Marks a record field as a fixed-point number; descriptions format it by this.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FixedNumberAttribute(bool ranged = false, long min = 0, long max = FixedMath.One) : PropertyAttribute
{
    public bool Ranged { get; } = ranged;

    public long Min { get; } = min;

    public long Max { get; } = max;
}
