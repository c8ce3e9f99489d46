/*
 * Builds turned profiles, balls, rings and tubes by laying rings of points one after another and
 * joining neighbours with quads. The fineness acts in two steps: Detail first multiplies the sides
 * of shapes that are round enough, then Slack takes away the sides and profile points that are
 * hardly missed. Ring sizes must be final before the first point is added, because the faces find
 * their points by arithmetic on them.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>The generators with sides round an axis or a path, and with profiles that may be smoothed or simplified.</summary>
public static class RoundShapes
{
    /// <summary>
    /// With fewer sides than this on a full turn, a shape stays as angular as its recipe, whatever
    /// the detail.
    /// </summary>
    private const int FewestRefinedSides = 7;
    private const int FewestRefinedTubeSides = 5;
    private const int FewestRows = 3;

    public static Surface Lathe(LatheFields shape, Fineness fineness)
    {
        int sides = shape.N, curve = shape.Curve;
        Vector2 arc = shape.Arc, flute = shape.Flute;
        // Counts the sides as if the arc went all the way round: 4 sides over 180 degrees count as
        // 8 and are refined.
        bool refine = fineness.Detail > 1 && sides * 360 / arc.Y >= FewestRefinedSides;
        if (refine)
        {
            sides = Geometry.Round(sides * fineness.Detail);
            // A straight profile is curved too when refined, which is why Bands then has to double
            // the points that must stay corners.
            curve = curve == 0 ? 2 : curve;
        }

        if (arc.Y < 360)
        {
            // It lies closely on another shape, which would else show through.
            fineness = fineness with { Slack = 0 };
        }

        List<(string? Color, List<Vector4> Points)> bands = Bands(shape, keepCorners: refine);
        // Fails on an empty list, so the profile needs two points in at least one band.
        float largest = bands.Max(band => band.Points.Max(point => point.X));
        // Flutes are waves in the radius round the axis, and fewer sides would miss them.
        if (flute.Y == 0)
        {
            sides = fineness.SidesFor(largest, sides);
        }

        var surface = new Surface();
        // An open arc needs one more point to end on; a full turn closes on its first.
        int ring = arc.Y == 360 ? sides : sides + 1;
        foreach ((string? color, List<Vector4> band) in bands)
        {
            List<Vector4> profile = fineness.Simplify(Geometry.Curve(band, curve), largest);
            // Each band starts with new points, even where it touches the last one. Normals are
            // shared by point index, so bands are not smoothed into each other.
            int first = surface.Next;
            foreach (Vector4 point in profile)
            {
                for (int j = 0; j < ring; j++)
                {
                    float angle = arc.X + arc.Y * j / sides;
                    // The radius swings by the flute's second number, as many times a turn as its
                    // first says: [12, 0.1] gives twelve waves between 0.9 and 1.1 of the radius.
                    float radius = Math.Max(0, point.X) * (1 + flute.Y * Geometry.SinCos(flute.X * angle).Cos);
                    surface.Add(Around(angle, radius, point.Y));
                }
            }

            JoinRings(surface, first, profile.Count, ring, sides, color);
        }

        return surface;
    }

    public static Surface Ball(BallFields shape, Fineness fineness)
    {
        int sides = shape.N, rows = shape.M ?? Math.Max(3, Geometry.Round(sides / 2f));
        if (fineness.Detail > 1 && sides >= FewestRefinedSides)
        {
            (sides, rows) = (Geometry.Round(sides * fineness.Detail), Geometry.Round(rows * fineness.Detail));
        }

        int needed = fineness.SidesFor(Math.Max(shape.Ball.X, Math.Max(shape.Ball.Y, shape.Ball.Z)), sides);
        // Rows shrink in step with sides, and one is added if odd and even would change: 8 rows
        // with 16 sides cut to 10 give 5, then 6. The outcome never exceeds the rows there were.
        int fewerRows = Math.Max(FewestRows, Geometry.Round((float)rows * needed / sides));

        // An even number has a ring round its widest part.
        (sides, rows) = (needed, Math.Min(rows, fewerRows + (fewerRows + rows) % 2));

        var surface = new Surface();
        // Goes from the bottom pole to the top one, where all points of a ring coincide.
        for (int i = 0; i <= rows; i++)
        {
            (float height, float radius) = Geometry.SinCos(-90 + 180f * i / rows);
            for (int j = 0; j < sides; j++)
            {
                Vector3 direction = Around(360f * j / sides, radius, height), size = Vector3.Abs(direction);
                float sum = MathF.Pow(size.X, shape.Sq) + MathF.Pow(size.Y, shape.Sq) + MathF.Pow(size.Z, shape.Sq);
                // An exponent of 2 gives an ellipsoid, and higher ones swell towards a box: at 4
                // the direction (0.71, 0.71, 0) is divided by 0.84 and moves out to (0.84, 0.84,
                // 0).
                surface.Add(direction * shape.Ball / MathF.Pow(sum, 1 / shape.Sq));
            }
        }

        JoinRings(surface, 0, rows + 1, sides, sides, null);
        return surface;
    }

    public static Surface Ring(RingFields shape, Fineness fineness)
    {
        int sides = Geometry.Round(shape.N * fineness.Detail), section = Geometry.Round(shape.M * fineness.Detail);
        (float radius, float width, float height) = shape.Ring switch
        {
            [var middle, var both] => (middle, both, both),
            [var middle, var across, var up] => (middle, across, up),
            _ => throw new FormatException("'ring' takes two or three numbers, as in [0.4, 0.05]."),
        };
        (sides, section) = (fineness.SidesFor(radius + width, sides), fineness.SidesFor(Math.Max(width, height), section));
        var surface = new Surface();
        for (int j = 0; j < sides; j++)
        {
            for (int i = 0; i < section; i++)
            {
                (float sin, float cos) = Geometry.SinCos((360f * i + 180) / section);
                // The half step in the angle gives a section of 4 flat sides at the top, bottom,
                // inside and outside, in place of points.
                surface.Add(Around(360f * j / sides, radius + width * cos, height * sin));
            }
        }

        for (int j = 0; j < sides; j++)
        {
            // Both directions wrap here, while JoinRings leaves its first and last ring open. With
            // 10 sides and a section of 6, the last ring starts at 54 and joins the one at 0.
            int here = j * section, next = (j + 1) % sides * section;
            for (int i = 0; i < section; i++)
            {
                surface.Quad(here + i, next + i, next + (i + 1) % section, here + (i + 1) % section);
            }
        }

        return surface;
    }

    public static Surface Tube(TubeFields shape, Fineness fineness)
    {
        int sides = shape.N, curve = shape.Curve;
        if (fineness.Detail > 1 && sides >= FewestRefinedTubeSides)
        {
            (sides, curve) = (Geometry.Round(sides * fineness.Detail), curve == 0 ? 2 : curve);
        }

        float radius = shape.Tube.Max(point => point.W) * Math.Max(shape.Oval.X, shape.Oval.Y);
        // W is the radius, and it is simplified along with the position, so a point where only the
        // thickness changes can be kept. The path needs two different points, as the blend below
        // divides by the last index.
        List<Vector4> path = fineness.Simplify(Geometry.Curve(shape.Tube, curve), radius);
        sides = fineness.SidesFor(radius, sides);
        int last = path.Count - 1;
        Vector3 Tangent(int i) => Geometry.Unit((path[Math.Min(i + 1, last)] - path[Math.Max(i - 1, 0)]).AsVector3());
        Vector2 oval = shape.Oval;
        var side = Vector3.Cross(shape.Up, Tangent(0));
        // Up along the path gives no sideways direction, so X stands in; the first turn of the
        // loop squares it to the path.
        side = side.Length() < 1e-6f ? Vector3.UnitX : Geometry.Unit(side);
        var surface = new Surface();
        for (int i = 0; i <= last; i++)
        {
            // Carries the previous side along and removes only what leans into the new tangent,
            // which keeps the tube from twisting between rings.
            side = Geometry.Unit(side - Tangent(i) * Vector3.Dot(side, Tangent(i)));
            var other = Vector3.Cross(Tangent(i), side);
            for (int j = 0; j < sides; j++)
            {
                (float sin, float cos) = Geometry.SinCos(360f * j / sides);
                surface.Add(path[i].AsVector3() + (side * cos * oval.X + other * sin * oval.Y) * Math.Max(0, path[i].W), (float)i / last);
            }
        }

        JoinRings(surface, 0, path.Count, sides, sides, null);
        foreach (int end in new[] { 0, last }.Where(end => path[end].W > 0))
        {
            // The tip stands out by half the smaller radius: W 0.4 with an oval of 1 by 0.5 gives
            // 0.1. An end with radius 0 is closed already and gets no cap.
            float height = (end == 0 ? -0.5f : 0.5f) * path[end].W * Math.Min(oval.X, oval.Y);
            int cap = surface.Add(path[end].AsVector3() + Tangent(end) * height, end == 0 ? 0 : 1);
            for (int j = 0; j < sides; j++)
            {
                int a = end * sides + j, b = end * sides + (j + 1) % sides;
                // The two ends look opposite ways, so the start takes its points in reverse.
                surface.Triangle(end == 0 ? b : a, end == 0 ? a : b, cap);
            }
        }

        return surface;
    }

    /// <summary>
    /// Zero degrees is +Z and 90 degrees is +X.
    /// </summary>
    private static Vector3 Around(float degrees, float radius, float height)
    {
        (float sin, float cos) = Geometry.SinCos(degrees);
        return new Vector3(radius * sin, height, radius * cos);
    }

    /// <summary>
    /// A closed ring has as many points as sides, so its last side wraps to point 0; an open one
    /// has one more, and the remainder changes nothing. Faces look away from the axis where the
    /// rings run upward, and towards it where they run down.
    /// </summary>
    private static void JoinRings(Surface surface, int first, int rings, int ringSize, int sides, string? color)
    {
        for (int i = 0; i + 1 < rings; i++)
        {
            for (int j = 0; j < sides; j++)
            {
                int a = first + i * ringSize + j, b = first + i * ringSize + (j + 1) % ringSize;
                surface.Quad(a, b, b + ringSize, a + ringSize, color);
            }
        }
    }

    /// <summary>Splits a profile at its colour names. Points that turn by more than the crease can be doubled, to stay corners.</summary>
    private static List<(string? Color, List<Vector4> Points)> Bands(LatheFields shape, bool keepCorners)
    {
        JsonElement[] entries = shape.Lathe.Items();
        Vector3[] all = [.. entries.Where(entry => entry.ValueKind != JsonValueKind.String).Select(entry => entry.Triple())];
        float crease = Geometry.SinCos(shape.SharpFrom).Cos;
        List<(string? Color, List<Vector4> Points)> bands = [(null, [])];
        int i = 0;
        foreach (JsonElement entry in entries)
        {
            List<Vector4> points = bands[^1].Points;
            if (entry.ValueKind == JsonValueKind.String)
            {
                // The new band repeats the last point so that no gap opens between the colours.
                bands.Add((entry.GetString(), [.. points.TakeLast(1)]));
                continue;
            }

            // Compares cosines, so below the crease means a sharper turn. The two end points have
            // no turn and are never doubled.
            bool isCorner = keepCorners && i > 0 && i < all.Length - 1
                && Vector3.Dot(Geometry.Unit(all[i] - all[i - 1]), Geometry.Unit(all[i + 1] - all[i])) < crease;
            points.AddRange(Enumerable.Repeat(new Vector4(all[i++], 0), isCorner ? 2 : 1));
        }

        // Drops bands without a stretch, such as the empty first one when the profile begins with
        // a colour name.
        return bands.FindAll(band => band.Points.Count > 1);
    }
}
