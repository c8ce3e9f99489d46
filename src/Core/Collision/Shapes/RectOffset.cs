using static Vexmoor.Core.FixedMath;

namespace Vexmoor.Core;

/// <summary>Where a point lies against a rectangle, measured on the rectangle's own axes.</summary>
internal readonly struct RectOffset
{
    public RectOffset(Vector2d fromCenter, Vector2d axisX, Vector2d axisY, Vector2d halfSize)
    {
        Local = new Vector2d(fromCenter.Dot(axisX), fromCenter.Dot(axisY));
        Outside = Local.Abs() - halfSize;
    }

    public Vector2d Local { get; }

    /// <summary>The distance beyond the sides on each axis; negative between them.</summary>
    public Vector2d Outside { get; }

    /// <summary>The nearest part of the rectangle is a corner, not a side.</summary>
    public bool FacesCorner => Outside.x > 0 && Outside.y > 0;

    /// <summary>Whether a circle around the point overlaps the rectangle; touching does not count.</summary>
    public bool IsWithin(long radius) =>
        Outside.x < radius && Outside.y < radius && (!FacesCorner || FixSquare(Outside.x) + FixSquare(Outside.y) < FixSquare(radius));
}
