namespace Vexmoor.Simulation;

/// <summary>How whole points of armour change physical damage.</summary>
public static class ArmorRule
{
    public static long Apply(long damage, long armor)
    {
        long points = armor / FixedMath.One;
        return points >= 0 ? damage * (900 - 4 * points) / (900 + 48 * points) : damage * (900 - 100 * points) / (900 - 48 * points);
    }

    /// <summary>The share of physical damage that the armour takes away.</summary>
    public static long Resistance(long armor) => FixedMath.One - Apply(FixedMath.One, armor);
}
