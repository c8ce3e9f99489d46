/*
 * Stores a box as two corners and derives size, centre, unions and overlap tests from them.
 * Nothing here sorts the corners, so Min must not exceed Max on either axis.
 */
namespace Vexmoor.Core;

/// <summary>An axis-aligned box by its corners.</summary>
public record struct AABB2d(Vector2d Min, Vector2d Max)
{
    /// <summary>
    /// Declared as fields in place of the record's properties, so that a single coordinate can be
    /// changed in place.
    /// </summary>
    public Vector2d Min = Min;
    public Vector2d Max = Max;

    public readonly Vector2d Size => Max - Min;

    public readonly Vector2d Center => (Min + Max) / 2;

    public readonly Vector2d Extents => Size / 2;

    public static AABB2d CombineFrom(ref AABB2d a, ref AABB2d b) => new(Vector2d.Min(a.Min, b.Min), Vector2d.Max(a.Max, b.Max));

    /// <summary>
    /// The same half goes to both sides, so an odd raw size does not come back exactly from Size.
    /// </summary>
    public static AABB2d FromCenterSize(Vector2d center, Vector2d size) => new(center - size / 2, center + size / 2);

    /// <summary>The box around a circle.</summary>
    public static AABB2d Around(Vector2d center, long radius)
    {
        var reach = new Vector2d(radius, radius);
        return new(center - reach, center + reach);
    }

    public void Combine(ref AABB2d a, ref AABB2d b) => this = CombineFrom(ref a, ref b);

    public void Combine(ref AABB2d other) => this = CombineFrom(ref this, ref other);

    /// <summary>Boxes that only touch do not overlap.</summary>
    public readonly bool TestOverlap(ref AABB2d other) =>
        other.Min.x - Max.x < 0 && other.Min.y - Max.y < 0 && Min.x - other.Max.x < 0 && Min.y - other.Max.y < 0;

    /// <summary>
    /// Shared edges count as inside, so a box contains itself.
    /// </summary>
    public readonly bool Contains(ref AABB2d other) =>
        Min.x <= other.Min.x && Min.y <= other.Min.y && other.Max.x <= Max.x && other.Max.y <= Max.y;

    public readonly long GetPerimeter() => 2 * (Size.x + Size.y);
}
