/*
 * Turns recipe entries into a flat list of corners, three to a triangle. Emit handles each entry:
 * a kit goes to EmitKit, which calls Emit again with the kit's place and colours worked in, while
 * a plain shape is built once and then placed for each copy. Corners and the count behind the
 * brightness carry on over all calls to one emitter, so the order of entries affects the shades.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Expands lists of shapes, with their kits and copies, into painted triangles.</summary>
public sealed class ShapeEmitter(RecipeBook book, int stars, Fineness fineness)
{
    /// <summary>
    /// Counted from 0, so seven kits may nest. Beyond that EmitKit throws, while ColorsOf just
    /// stops looking.
    /// </summary>
    private const int DeepestKit = 6;
    /// <summary>
    /// In degrees. A shape with a smaller crease angle is meant to show its facets, and is neither
    /// refined nor made coarser.
    /// </summary>
    private const float HewnCrease = 40;

    /// <summary>Few sides meet at larger angles, and must still look round.</summary>
    private const float SmallestCoarseCrease = 75;

    /// <summary>In units of the slack: the edges of a face below that size are not seen, so it shares its corners.</summary>
    private const float SmallestFace = 2;

    /// <summary>
    /// Counts placed copies and seeds the brightness of each, so equal copies differ but every run
    /// gives the same result.
    /// </summary>
    private int _emitted;

    /// <summary>The kinds of shape by the field that makes an entry one of them.</summary>
    internal static readonly Dictionary<string, Func<JsonElement, ShapeFields>> Readers = new()
    {
        ["lathe"] = RecipeFields.Read<LatheFields>,
        ["ball"] = RecipeFields.Read<BallFields>,
        ["tube"] = RecipeFields.Read<TubeFields>,
        ["ring"] = RecipeFields.Read<RingFields>,
        ["box"] = RecipeFields.Read<BoxFields>,
        ["plate"] = RecipeFields.Read<PlateFields>,
        ["ground"] = RecipeFields.Read<GroundFields>,
    };

    public List<Corner> Corners { get; } = [];

    public void Emit(IEnumerable<JsonElement> entries, ColorSlots slots, Matrix4x4 transform, int part, int depth = 0)
    {
        foreach (JsonElement entry in entries)
        {
            if (entry.Field("use").IsSet())
            {
                EmitKit(RecipeFields.Read<ShapeKitFields>(entry), slots, transform, part, depth);
            }
            else if (ReadShape(entry) is var shape && IsShown(shape))
            {
                // The slack is a distance in the finished model, so it is divided by the scale
                // still to come: under a kit of size 2 the shape may only move half as far. All
                // copies share these corners, chips included.
                List<Corner> corners = Build(shape, slots, part, fineness.Within(Geometry.LargestScale(transform)));
                Copies(shape).ForEach(copy => Place(corners, copy * transform, shape.Tone));
            }
        }
    }

    /// <summary>The names of all colours that stand in shapes and in the kits that they use.</summary>
    public IEnumerable<string> ColorsOf(IEnumerable<JsonElement> shapes, int depth = 0) =>
        from shape in depth > DeepestKit ? [] : shapes
        from field in shape.Fields()
        from color in field.Name == "use"
            ? ColorsOf(book["kits"].Field(field.Value.ToString()).Items(), depth + 1)
            : field.Value.Items().Where(item => item.ValueKind == JsonValueKind.String).Select(item => item.GetString()!)
        select color;

    private static ShapeFields ReadShape(JsonElement entry)
    {
        // If an entry has the fields of several kinds, the first in the order of Readers wins.
        string kind = Readers.Keys.FirstOrDefault(name => entry.Field(name).IsSet())
            ?? throw RecipeException.Unknown("shape", entry.Fields().Select(field => field.Name).FirstOrDefault(""), Readers.Keys);
        return Readers[kind](entry);
    }

    private void EmitKit(ShapeKitFields kit, ColorSlots slots, Matrix4x4 transform, int part, int depth)
    {
        if (depth > DeepestKit)
        {
            throw new RecipeException($"The kit \"{kit.Use}\" uses itself.", kit.Use);
        }

        foreach (Matrix4x4 copy in IsShown(kit) ? Copies(kit) : [])
        {
            // The leftmost matrix acts first: the size scales the kit about its own origin, and
            // its place is not scaled with it.
            Matrix4x4 sized = Matrix4x4.CreateScale(kit.Size) * copy * transform;
            Emit(book["kits"].Entry(kit.Use, "kit").Items(), slots.ForKit(kit.C), sized, part, depth + 1);
        }
    }

    /// <summary>
    /// No numbers mean shown at any stars, one is the least, two are a range with both ends: [2, 3]
    /// shows at 2 and 3.
    /// </summary>
    private bool IsShown(PlacedFields shape) =>
        shape.Star is [] || (stars >= shape.Star[0] && (shape.Star.Length == 1 || stars <= shape.Star[1]));

    private static List<Matrix4x4> Copies(PlacedFields shape)
    {
        Matrix4x4 place = ModelPart.Turn(shape.Rot) * Matrix4x4.CreateTranslation(shape.At);
        float[] around = shape.Around;
        var copies = new List<Matrix4x4>();
        if (around.Length > 0)
        {
            float first = around.ElementAtOrDefault(1), sweep = around.Length > 2 ? around[2] : 360;
            // A full turn is divided by the count, so the last copy doesn't land on the first: 4
            // copies stand 90 degrees apart. A part of a turn has copies at both ends: [3, 0, 90]
            // gives 0, 45 and 90.
            float step = sweep / (sweep == 360 ? around[0] : Math.Max(1, around[0] - 1));
            // Placed first and then turned about the Y axis, so "at" sets the distance from the
            // middle. A shape with "around" ignores "row".
            copies.AddRange(Enumerable.Range(0, (int)around[0]).Select(k => place * ModelPart.Turn(new Vector3(0, first + step * k, 0))));
        }
        else
        {
            (float count, Vector3 way) = shape.Row switch
            {
                [] => (1, default),
                [var number, var x, var y, var z] => (number, new Vector3(x, y, z)),
                _ => throw new FormatException("'row' takes a number and a way, as in [3, 0.5, 0, 0]."),
            };
            copies.AddRange(Enumerable.Range(0, (int)count).Select(k => place * Matrix4x4.CreateTranslation(way * k)));
        }

        if (shape.Mirror)
        {
            // Doubles the copies by mirroring them across X = 0 of the surrounding space, after
            // their own placing.
            copies.AddRange(copies.ConvertAll(copy => copy * Matrix4x4.CreateScale(Geometry.MirrorX)));
        }

        return copies;
    }

    private static Surface Generate(ShapeFields shape, Fineness fineness)
    {
        // Chips are drawn by point index, so another number of points would change the look of a
        // chipped shape; it keeps the recipe's fineness, as does a hewn one.
        Surface surface = shape.Build(shape.Chip != 0 || shape.SharpFrom < HewnCrease ? new Fineness(1) : fineness);
        for (int i = 0; i < surface.Points.Count; i++)
        {
            var random = new Vector3(Dice.Hash(i, 0, shape.Seed), Dice.Hash(i, 1, shape.Seed), Dice.Hash(i, 2, shape.Seed));
            // Moves each coordinate by up to the chip either way, before the size: a random 0.75
            // adds half the chip. Faces that share a point stay joined.
            surface.Points[i] = (surface.Points[i] + (2 * random - Vector3.One) * shape.Chip) * shape.Size;
        }

        return surface;
    }

    private List<Corner> Build(ShapeFields shape, ColorSlots slots, int part, Fineness fineness)
    {
        Surface surface = Generate(shape, fineness.Within(Math.Max(shape.Size.X, Math.Max(shape.Size.Y, shape.Size.Z))));
        List<Vector3> points = surface.Points;
        // The length of each is twice the triangle's area, which weights the normals below.
        List<Vector3> areas = surface.Faces.ConvertAll(f => Vector3.Cross(points[f.B] - points[f.A], points[f.C] - points[f.A]));
        List<Vector3> units = areas.ConvertAll(Geometry.Unit);
        // Entry i is corner i % 3 of face i / 3, so 7 is the second corner of face 2.
        ILookup<int, int> facesAt = Enumerable.Range(0, areas.Count * 3).ToLookup(i => surface.Faces[i / 3][i % 3], i => i / 3);
        bool isCoarse = fineness.Slack > 0 && shape.SharpFrom >= HewnCrease;
        float crease = Geometry.SinCos(isCoarse ? Math.Max(shape.SharpFrom, SmallestCoarseCrease) : shape.SharpFrom).Cos;
        // Doubled to compare with the cross products: a slack of 0.01 gives 2 * 0.02 * 0.02 =
        // 0.0008. The points already have their size here, so the slack is used as passed in.
        float smallest = isCoarse ? 2 * MathF.Pow(SmallestFace * fineness.Slack, 2) : 0;
        float low = points.Min(p => p.Y), high = points.Max(p => p.Y);
        var paints = surface.Faces.Select(face => face.Color ?? shape.C).Distinct()
            .ToDictionary(name => name, name => book.FindPaint(slots.Resolve(name)));
        Paint? second = shape.Grad is { } grad ? book.FindPaint(slots.Resolve(grad)) : null;

        var corners = new List<Corner>(areas.Count * 3);
        for (int i = 0; i < areas.Count * 3; i++)
        {
            Face face = surface.Faces[i / 3];
            int point = face[i % 3];
            Vector3 normal = default, outline = default;
            foreach (int other in facesAt[point])
            {
                // Takes in all faces at the point, whatever their angle, so corners at one point
                // share an outline direction even across a hard edge.
                outline += units[other];
                // With a crease of 40 degrees, faces 60 degrees apart stay separate, as 0.5 is
                // below 0.77; the coarse crease of 75 joins them, as 0.5 is above 0.26.
                bool isRound = Vector3.Dot(units[i / 3], units[other]) > crease
                    || Math.Min(areas[i / 3].Length(), areas[other].Length()) < smallest;
                normal += isRound ? areas[other] : default;
            }

            Paint paint = paints[face.Color ?? shape.C];
            // Without a blend from the generator, the second colour grows with height, from 0 at
            // the lowest point to 1 at the highest. The tiny minimum avoids dividing by zero in a
            // level shape.
            float blend = surface.Blends[point] ?? (points[point].Y - low) / Math.Max(high - low, 1e-6f);
            Vector3 rgb = second == null ? paint.Rgb : Vector3.Lerp(paint.Rgb, second.Rgb, blend);
            // Taken before placing, so the grain moves and turns with the shape.
            Vector3 grain = points[point] * paint.GrainScale;
            corners.Add(new Corner(points[point], Geometry.Unit(normal), Geometry.Unit(outline), rgb, paint, grain, part));
        }

        return corners;
    }

    private void Place(List<Corner> corners, Matrix4x4 transform, float tone)
    {
        Matrix4x4 forNormals = Geometry.ForNormals(transform);
        bool mirrored = transform.GetDeterminant() < 0;
        // A tone of 0.2 varies the brightness between 0.9 and 1.1. The count advances even when
        // the tone is 0.
        float brightness = 1 + (Dice.Hash(_emitted++, 5, 0) - 0.5f) * tone;
        for (int i = 0; i < corners.Count; i++)
        {
            // Mirroring turns triangles inside out, so each one is read backwards: 0, 1, 2 become
            // 2, 1, 0, and 3, 4, 5 become 5, 4, 3.
            Corner corner = corners[mirrored ? i + 2 - 2 * (i % 3) : i].Transformed(transform, forNormals);
            Corners.Add(corner with { Rgb = Vector3.Min(corner.Rgb * brightness, Vector3.One) });
        }
    }
}
