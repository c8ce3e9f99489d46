namespace Vexmoor.Core;

/// <summary>An axis-aligned box by its centre and half size.</summary>
public struct Bound2d(Vector2d center, Vector2d size)
{
    public Vector2d Center = center;
    public Vector2d Extents = size >> 1;

    public Vector2d Size
    {
        readonly get => Extents << 1;
        set => Extents = value >> 1;
    }

    /// <summary>Setting it leaves <see cref="Max"/> exactly where it is.</summary>
    public Vector2d Min
    {
        readonly get => Center - Extents;
        set
        {
            Vector2d shift = (value - Min) >> 1;
            Center += shift;
            Extents -= shift;
        }
    }

    /// <summary>Setting it leaves <see cref="Min"/> exactly where it is.</summary>
    public Vector2d Max
    {
        readonly get => Center + Extents;
        set
        {
            Vector2d shift = (value - Max) >> 1;
            Center += shift;
            Extents += shift;
        }
    }

    public static Bound2d FromMinMax(Vector2d min, Vector2d max) => new((min + max) >> 1, max - min);
}
