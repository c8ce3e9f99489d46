/*
 * Builds boxes, plates and patches of ground as a Surface, a list of points with faces that refer
 * to them by index. The order in which points are added is therefore part of each method: the
 * faces are found by arithmetic on it. The order of a face's points decides which way it looks,
 * since ShapeEmitter takes the normals from it. Points are in the shape's own space, before size,
 * turn and place.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>The generators with flat faces: box, plate and ground.</summary>
public static class FlatShapes
{
    private static readonly int[] Signs = [-1, 1];

    public static Surface Box(BoxFields shape)
    {
        Vector3 half = shape.Box / 2;
        Vector2 taper = shape.Taper;
        float bevel = shape.Bevel;
        Vector3[] corners = [.. from x in Signs from y in Signs from z in Signs select new Vector3(x, y, z)];

        // Each corner has three points, one on each face that meets there.
        var surface = new Surface();
        foreach (Vector3 corner in corners)
        {
            for (int face = 0; face < 3; face++)
            {
                // The point reaches the full half size along its own face's axis and stays back by
                // the bevel on the other two: half size 1 and bevel 0.1 give (1, 0.9, 0.9) on the
                // X face.
                Vector3 point = corner * (half - new Vector3(bevel).WithElement(face, 0));
                // The width goes from 1 at the bottom to the taper at the top, X and Z apart. It
                // divides by the height, which must not be zero.
                var width = Vector2.Lerp(Vector2.One, taper, (point.Y + half.Y) / (2 * half.Y));
                surface.Add(point * new Vector3(width.X, 1, width.Y));
            }
        }

        // Finds a point by its corner and face. The signs p and q belong to the two axes after the
        // given one, in the cycle X, Y, Z, and the face is counted from that axis too. Point(1, 1,
        // -1, 1, 0) is corner (1, 1, -1), the seventh, on its Y face: 6 * 3 + 1 = 19.
        int Point(int axis, int along, int p, int q, int face)
        {
            // Not WithElement or the indexer: .NET 10 optimises them wrongly for a constant vector and value with a variable index.
            Vector3 corner = axis switch { 0 => new(along, p, q), 1 => new(q, along, p), _ => new(p, q, along) };
            return Array.IndexOf(corners, corner) * 3 + (axis + face) % 3;
        }

        foreach ((int axis, int s) in from axis in Enumerable.Range(0, 3) from s in Signs select (axis, s))
        {
            Outward(surface, Point(axis, s, -1, -1, 0), Point(axis, s, 1, -1, 0), Point(axis, s, 1, 1, 0), Point(axis, s, -1, 1, 0));
        }

        // One strip for each of the twelve edges, between the two faces that meet along it.
        foreach ((int axis, int p, int q) in from axis in Enumerable.Range(0, 3) from p in Signs from q in Signs select (axis, p, q))
        {
            Outward(surface, Point(axis, -1, p, q, 1), Point(axis, 1, p, q, 1), Point(axis, 1, p, q, 2), Point(axis, -1, p, q, 2));
        }

        for (int i = 0; i < corners.Length; i++)
        {
            // Mirroring a corner in one axis turns its triangle round, so corners with an odd
            // number of minus signs take the reverse order.
            bool reversed = corners[i].X * corners[i].Y * corners[i].Z < 0;
            surface.Triangle(3 * i + (reversed ? 2 : 0), 3 * i + 1, 3 * i + (reversed ? 0 : 2));
        }

        return surface;
    }

    public static Surface Plate(PlateFields shape)
    {
        Vector2[] outline = [.. Geometry.Curve(shape.Plate, shape.Curve, closed: true).Select(point => point.AsVector2())];
        int count = outline.Length;
        float half = shape.D / 2, bevel = Math.Min(shape.Bevel, half);
        float dome = shape.Dome, bend = shape.Bend;
        // Both faces are fans from this point, so it must see the whole outline; a strongly hollow
        // outline needs a fitting "mid".
        Vector2 middle = shape.Mid ?? outline.Aggregate(Vector2.Add) / count;
        // Draws each point towards the middle by the bevel, but leaves at least 5% of its
        // distance, so a wide bevel can't push it across: distance 2 with bevel 0.5 keeps 0.75,
        // with bevel 3 keeps 0.05.
        Vector2[] inset = [.. outline.Select(p => middle + (p - middle) * Math.Max(0.05f, 1 - bevel / Vector2.Distance(p, middle)))];
        (Vector2[] Points, float Z)[] rings = half == 0 ? [(outline, 0)]
            : bevel > 0 ? [(inset, -half), (outline, bevel - half), (outline, half - bevel), (inset, half)]
            : [(outline, -half), (outline, half)];

        var surface = new Surface();
        foreach (Vector3 point in rings.SelectMany(ring => ring.Points.Select(point => new Vector3(point, ring.Z))))
        {
            surface.Add(Bend(point, bend));
        }

        int front = surface.Add(Bend(new Vector3(middle, -half - dome), bend));
        int back = surface.Add(Bend(new Vector3(middle, half + dome), bend));
        // Point j of a ring has the index ring * count + j, so four rings of 10 have their last
        // ring at 30. A plate without depth has one ring, which both fans share, and no edge.
        int lastRing = (rings.Length - 1) * count;
        for (int j = 0; j < count; j++)
        {
            int k = (j + 1) % count;
            surface.Triangle(front, j, k);
            surface.Triangle(back, lastRing + k, lastRing + j, shape.C2);
            for (int ring = 0; ring < lastRing; ring += count)
            {
                surface.Quad(ring + j, ring + count + j, ring + count + k, ring + k, shape.Edge);
            }
        }

        return surface;
    }

    public static Surface Ground(GroundFields shape)
    {
        Vector3 size = shape.Ground;
        // The third number is the side of a cell. Points start at minus half the extent and step
        // by it, so the extents should be multiples of it.
        int columns = Geometry.Round(size.X / size.Z), rows = Geometry.Round(size.Y / size.Z);
        float patch = shape.Patch;
        var surface = new Surface();
        for (int j = 0; j <= rows; j++)
        {
            for (int i = 0; i <= columns; i++)
            {
                float x = i * size.Z - size.X / 2, z = j * size.Z - size.Y / 2;
                // Spreads the noise around 0.5 so that patches get clearer borders: 0.6 becomes
                // 0.72, and 0.75 or more becomes 1.
                float blend = Math.Clamp((Geometry.Noise(x * patch, z * patch, 7) - 0.5f) * 2.2f + 0.5f, 0, 1);
                int point = surface.Add(new Vector3(x, GroundHeight(shape, x, z), z), blend);
                if (i > 0 && j > 0)
                {
                    // A row has columns + 1 points, so this joins the new point to the row before:
                    // with 4 columns, point 6 closes the cell 0, 5, 6, 1, which faces up.
                    surface.Quad(point - columns - 2, point - 1, point, point - columns - 1);
                }
            }
        }

        return surface;
    }

    /// <summary>The height of a ground shape over its own origin.</summary>
    public static float GroundHeight(GroundFields shape, float x, float z)
    {
        Vector2 hole = shape.Hole;
        // Zero or less within the hole, whose numbers are half sizes; there the ground is level.
        // Outside, the bumps grow to full height over 2 units: 1 unit out, noise 0.85 and bump 2
        // give 0.5 * 0.5 * 2 = 0.5.
        float outside = Math.Max(Math.Abs(x) - hole.X, Math.Abs(z) - hole.Y);
        float noise = Geometry.Noise(x * 0.45f, z * 0.45f, shape.Seed);
        return Math.Clamp(outside / 2, 0, 1) * (noise - 0.35f) * shape.Bump;
    }

    /// <summary>
    /// Works only for a body around the origin, where the sum of a face's corners points outward.
    /// Swapping b and d turns the face round.
    /// </summary>
    private static void Outward(Surface surface, int a, int b, int c, int d)
    {
        var normal = Vector3.Cross(surface[b] - surface[a], surface[c] - surface[a]);
        bool inward = Vector3.Dot(normal, surface[a] + surface[b] + surface[c] + surface[d]) < 0;
        surface.Quad(a, inward ? d : b, c, inward ? b : d);
    }

    /// <summary>
    /// Rolls the plate round an upright axis. X becomes the length along the arc, so widths at Z =
    /// 0 are kept: at 90 degrees per unit the radius is 0.637, and X = 1 goes to (0.637, Y,
    /// -0.637).
    /// </summary>
    private static Vector3 Bend(Vector3 point, float degreesPerUnit)
    {
        if (degreesPerUnit == 0)
        {
            return point;
        }

        float radius = 1 / float.DegreesToRadians(degreesPerUnit);
        (float sin, float cos) = Geometry.SinCos(point.X * degreesPerUnit);
        return new Vector3((radius + point.Z) * sin, point.Y, (radius + point.Z) * cos - radius);
    }
}
