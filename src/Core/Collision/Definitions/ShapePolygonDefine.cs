namespace Vexmoor.Core;

/// <summary>An edge's outward unit normal, and the polygon's extent along it.</summary>
public record struct PolygonEdgeInfo(Vector2d Normal, long ProjMin, long ProjMax)
{
    /// <summary>Points straight outward, with length 1.</summary>
    public Vector2d Normal = Normal;

    /// <summary>How far the polygon reaches against the normal.</summary>
    public long ProjMin = ProjMin;

    /// <summary>How far it reaches along the normal.</summary>
    public long ProjMax = ProjMax;
}

/// <summary>A convex polygon. Its edges and radius are computed once, on first use, unless the record brings them.</summary>
public sealed class ShapePolygonDefine : RoundShapeDefine
{
    /// <summary>The corners, counter-clockwise around the shape's centre, in cells.</summary>
    public Vector2d[] Points = [];

    /// <summary>Computed from the points, so leave them out.</summary>
    public PolygonEdgeInfo[] Edges = [];

    /// <summary>Negative until it is computed from the points, so leave it out.</summary>
    public long Radius = -1;

    public override long ShapeRadius
    {
        get
        {
            CalcEdgeRadiusIfNeeded();
            return Radius;
        }
    }

    public void CalcEdgeRadiusIfNeeded()
    {
        Points ??= [];
        if (Radius < 0 || Edges?.Length != Points.Length)
        {
            CalcEdgeRadius();
        }
    }

    public void CalcEdgeRadius()
    {
        Radius = 0;
        Edges = new PolygonEdgeInfo[Points.Length];
        for (int i = 0; i < Points.Length; i++)
        {
            Radius = Math.Max(Radius, Points[i].Magnitude());
            Vector2d normal = (Points[(i + 1) % Points.Length] - Points[i]).rotatedRight.Normalized;
            (long min, long max) = Project(Points, normal);
            Edges[i] = new PolygonEdgeInfo(normal, min, max);
        }
    }

    internal static (long Min, long Max) Project(Vector2d[] points, Vector2d axis)
    {
        (long min, long max) = (long.MaxValue, long.MinValue);
        foreach (Vector2d point in points)
        {
            long along = point.Dot(axis);
            (min, max) = (Math.Min(min, along), Math.Max(max, along));
        }

        return (min, max);
    }
}
