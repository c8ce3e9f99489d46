namespace Vexmoor.Core;

/// <summary>A block of cells; the maxima lie outside it.</summary>
internal readonly record struct CellRange(int MinX, int MinY, int MaxX, int MaxY)
{
    /// <summary>The cells under a box. Divisions cut toward zero, so -0.5 lies in cell 0.</summary>
    public static CellRange Under(AABB2d box) => new(
        FixedMath.FixToInt(box.Min.x),
        FixedMath.FixToInt(box.Min.y),
        FixedMath.FixToInt(box.Max.x + FixedMath.CeilOfOne),
        FixedMath.FixToInt(box.Max.y + FixedMath.CeilOfOne));

    /// <summary>What lies on a board; it may be nothing.</summary>
    public CellRange CutTo(int width, int height) =>
        new(Math.Max(MinX, 0), Math.Max(MinY, 0), Math.Min(MaxX, width), Math.Min(MaxY, height));

    /// <summary>Cells off a board count as its nearest border cells.</summary>
    public CellRange ClampTo(int width, int height) => new CellRange(
        Math.Min(MinX, width - 1), Math.Min(MinY, height - 1), Math.Max(MaxX, 1), Math.Max(MaxY, 1)).CutTo(width, height);

    public bool Overlaps(CellRange other) => MinX < other.MaxX && MinY < other.MaxY && other.MinX < MaxX && other.MinY < MaxY;
}
