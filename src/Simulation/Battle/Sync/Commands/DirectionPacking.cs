/*
 * Cuts the full turn into equal steps and sends the step number, with the squared length on top in
 * the axis form. Both ends must use the same part counts.
 */
namespace Vexmoor.Simulation;

/// <summary>Squeezes directions into small numbers for the wire; 0 stands for no direction.</summary>
public static class DirectionPacking
{
    private const long FullTurn = 6_283_184;

    public static int PackDir(Vector2d dir, int parts) => dir.IsZero() ? 0 : PackDirNoZero(dir, parts) + 1;

    public static Vector2d UnpackDir(int packed, int parts) => packed == 0 ? Vector2d.Zero : DirectionOf(packed - 1, parts);

    /// <summary>
    /// Rounds to the nearest step: with 8 parts a quarter turn gives 2. An angle just short of a
    /// full turn can give 8, the same direction as 0.
    /// </summary>
    public static int PackDirNoZero(Vector2d dir, int parts)
    {
        long turns = FixedMath.Repeat(FixedMath.FixDiv(FixedMath.FixAtan2(dir.y, dir.x), FullTurn), FixedMath.One);
        return (int)((turns * parts + FixedMath.Half) / FixedMath.One);
    }

    /// <summary>Packs the direction together with the squared length, up to 1.</summary>
    public static int PackDirAxis(Vector2d axis, int angleParts, int radiusParts)
    {
        if (axis.IsZero())
        {
            return 0;
        }

        // Rem folds a full turn back to 0, or it would spill into the length step. With 8 angle
        // and 5 radius parts, a quarter turn of squared length 0.25 packs as 2 + 8 * 1 = 10.
        long lengthStep = FixedMath.FixMul(FixedMath.FixClamp01(axis.SqrMagnitude()), radiusParts - 1);
        return (int)(FixedMath.Rem(PackDirNoZero(axis, angleParts), angleParts) + angleParts * lengthStep);
    }

    public static Vector2d UnpackDirAxis(int packed, int angleParts, int radiusParts)
    {
        // Undoes the square: 10 gives length step 1, then 1 / 4, then a length of 0.5. radiusParts
        // must be above 1.
        long length = FixedMath.FixSqrt(FixedMath.FixDiv(FixedMath.Div(packed, angleParts), radiusParts - 1));
        return length == 0 ? Vector2d.Zero : DirectionOf(FixedMath.Rem(packed, angleParts), angleParts).GetNormalizeTo(length);
    }

    private static Vector2d DirectionOf(long step, int parts) =>
        Vector2d.CreateRotation(FixedMath.FixMul(FixedMath.FixDiv(step, parts), FullTurn));
}
