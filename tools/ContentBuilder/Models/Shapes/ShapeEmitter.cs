using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Expands lists of shapes, with their kits and copies, into painted triangles.</summary>
public sealed class ShapeEmitter(RecipeBook book, int stars, float detail)
{
    private const int DeepestKit = 6;
    private const float HewnCrease = 40;

    private static readonly Dictionary<string, Func<JsonElement, float, Surface>> Generators = new()
    {
        ["lathe"] = RoundShapes.Lathe,
        ["ball"] = RoundShapes.Ball,
        ["tube"] = RoundShapes.Tube,
        ["ring"] = RoundShapes.Ring,
        ["box"] = (shape, _) => FlatShapes.Box(shape),
        ["plate"] = (shape, _) => FlatShapes.Plate(shape),
        ["ground"] = (shape, _) => FlatShapes.Ground(shape),
    };

    private int _emitted;

    public List<Corner> Corners { get; } = [];

    /// <summary>Faces that meet at a smaller angle than this share their normals.</summary>
    public static float CreaseOf(JsonElement shape) => shape.Field("flat").Flag() ? 1 : shape.Field("crease").Number(50);

    public void Emit(IEnumerable<JsonElement> shapes, ColorSlots slots, Matrix4x4 transform, int part, int depth = 0)
    {
        foreach (JsonElement shape in shapes.Where(IsShown))
        {
            IEnumerable<Matrix4x4> copies = Copies(shape).Select(copy => copy * transform);
            if (shape.Field("use").Text() is not { } kit)
            {
                List<Corner> corners = Build(shape, slots, part);
                copies.ToList().ForEach(copy => Place(corners, copy, shape.Field("tone").Number()));
                continue;
            }

            if (depth > DeepestKit)
            {
                throw new RecipeException($"The kit \"{kit}\" uses itself.", kit);
            }

            foreach (Matrix4x4 copy in copies)
            {
                Matrix4x4 sized = Matrix4x4.CreateScale(shape.Field("size").Scale()) * copy;
                Emit(book["kits"].Entry(kit, "kit").Items(), slots.ForKit(shape.Field("c")), sized, part, depth + 1);
            }
        }
    }

    private bool IsShown(JsonElement shape)
    {
        float[] range = shape.Field("star").Numbers();
        return range.Length == 0 || (stars >= range[0] && (range.Length == 1 || stars <= range[1]));
    }

    private static List<Matrix4x4> Copies(JsonElement shape)
    {
        Matrix4x4 place = ModelPart.Turn(shape.Field("rot").Triple()) * Matrix4x4.CreateTranslation(shape.Field("at").Triple());
        float[] around = shape.Field("around").Numbers();
        JsonElement row = shape.Field("row");
        var copies = new List<Matrix4x4>();
        if (around.Length > 0)
        {
            float first = around.ElementAtOrDefault(1), sweep = around.Length > 2 ? around[2] : 360;
            float step = sweep / (sweep == 360 ? around[0] : Math.Max(1, around[0] - 1));
            copies.AddRange(Enumerable.Range(0, (int)around[0]).Select(k => place * ModelPart.Turn(new Vector3(0, first + step * k, 0))));
        }
        else
        {
            copies.AddRange(Enumerable.Range(0, row.Item(0).Whole(1)).Select(k => place * Matrix4x4.CreateTranslation(row.Triple(1) * k)));
        }

        if (shape.Field("mirror").Flag())
        {
            copies.AddRange(copies.ConvertAll(copy => copy * Matrix4x4.CreateScale(Geometry.MirrorX)));
        }

        return copies;
    }

    private Surface Generate(JsonElement shape)
    {
        string kind = Generators.Keys.FirstOrDefault(name => shape.Field(name).IsSet())
            ?? throw RecipeException.Unknown("shape", shape.Fields().Select(field => field.Name).FirstOrDefault(""), Generators.Keys);
        float chip = shape.Field("chip").Number();
        Surface surface = Generators[kind](shape, chip != 0 || CreaseOf(shape) < HewnCrease ? 1 : detail);
        int seed = shape.Field("seed").Whole(1);
        Vector3 size = shape.Field("size").Scale();
        for (int i = 0; i < surface.Points.Count; i++)
        {
            var random = new Vector3(Dice.Hash(i, 0, seed), Dice.Hash(i, 1, seed), Dice.Hash(i, 2, seed));
            surface.Points[i] = (surface.Points[i] + (2 * random - Vector3.One) * chip) * size;
        }

        return surface;
    }

    private List<Corner> Build(JsonElement shape, ColorSlots slots, int part)
    {
        Surface surface = Generate(shape);
        List<Vector3> points = surface.Points;
        List<Vector3> areas = surface.Faces.ConvertAll(f => Vector3.Cross(points[f.B] - points[f.A], points[f.C] - points[f.A]));
        List<Vector3> units = areas.ConvertAll(Geometry.Unit);
        ILookup<int, int> facesAt = Enumerable.Range(0, areas.Count * 3).ToLookup(i => surface.Faces[i / 3][i % 3], i => i / 3);
        float crease = Geometry.SinCos(CreaseOf(shape)).Cos, low = points.Min(p => p.Y), high = points.Max(p => p.Y);
        string own = shape.Field("c").Text() ?? "a";
        Dictionary<string, Paint> paints = surface.Faces.Select(face => face.Color ?? own).Distinct()
            .ToDictionary(name => name, name => book.FindPaint(slots.Resolve(name)));
        Paint? second = shape.Field("grad").Text() is { } grad ? book.FindPaint(slots.Resolve(grad)) : null;

        var corners = new List<Corner>(areas.Count * 3);
        for (int i = 0; i < areas.Count * 3; i++)
        {
            Face face = surface.Faces[i / 3];
            int point = face[i % 3];
            Vector3 normal = default, outline = default;
            foreach (int other in facesAt[point])
            {
                outline += units[other];
                normal += Vector3.Dot(units[i / 3], units[other]) > crease ? areas[other] : default;
            }

            Paint paint = paints[face.Color ?? own];
            float blend = surface.Blends[point] ?? (points[point].Y - low) / Math.Max(high - low, 1e-6f);
            Vector3 rgb = second == null ? paint.Rgb : Vector3.Lerp(paint.Rgb, second.Rgb, blend);
            Vector3 grain = points[point] * paint.GrainScale;
            corners.Add(new Corner(points[point], Geometry.Unit(normal), Geometry.Unit(outline), rgb, paint, grain, part));
        }

        return corners;
    }

    private void Place(List<Corner> corners, Matrix4x4 transform, float tone)
    {
        Matrix4x4 forNormals = Geometry.ForNormals(transform);
        bool mirrored = transform.GetDeterminant() < 0;
        float brightness = 1 + (Dice.Hash(_emitted++, 5, 0) - 0.5f) * tone;
        for (int i = 0; i < corners.Count; i++)
        {
            Corner corner = corners[mirrored ? i + 2 - 2 * (i % 3) : i].Transformed(transform, forNormals);
            Corners.Add(corner with { Rgb = Vector3.Min(corner.Rgb * brightness, Vector3.One) });
        }
    }
}
