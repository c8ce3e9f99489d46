namespace Vexmoor.Core;

/// <summary>Marks a record field as an angle in fixed-point radians; descriptions show it in degrees.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FixedRadAttribute(bool ranged = false, long min = 0, long max = 360 * FixedMath.One) : PropertyAttribute
{
    public bool Ranged { get; } = ranged;

    public long Min { get; } = min;

    public long Max { get; } = max;
}
