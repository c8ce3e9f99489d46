using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>One copy of a prop in a scene.</summary>
public sealed record Placement(string Prop, Vector3 Position, float Yaw, float Size, JsonElement Colors)
{
    /// <summary>Equal for copies that share their triangles.</summary>
    public string Variant => Colors.IsSet() ? Prop + Colors.GetRawText() : Prop;

    public Matrix4x4 Transform =>
        Matrix4x4.CreateScale(Size) * ModelPart.Turn(new Vector3(0, Yaw, 0)) * Matrix4x4.CreateTranslation(Position);
}

/// <summary>
/// Where the props of a scene stand. With a <paramref name="twinDistance"/> the scene is cut along x = 0 and drawn apart,
/// and what belongs to the board stands a second time that much further along x.
/// </summary>
public sealed class SceneLayout(JsonElement scene, float twinDistance = 0)
{
    private const float Sunk = 0.02f;
    private const int MostTriesForOne = 200;

    private readonly JsonElement[] _keep = scene.Field("keep").Items();

    private readonly GroundFields? _ground = scene.Field("solid").Items().SelectMany(solid => solid.Field("shapes").Items()).Where(IsGround)
        .Select(ground => RecipeFields.Read<GroundFields>(Widened(ground, twinDistance))).FirstOrDefault();

    public IEnumerable<Placement> Placements =>
        scene.Field("place").Items().Concat(scene.Field("also").Items()).Select(Placed).Concat(scene.Field("scatter").Items().SelectMany(Scattered))
            .SelectMany(placement => ShiftsOf(placement.Position.X).Select(shift => Grounded(placement, shift)));

    /// <summary>How far along x each copy of a thing at <paramref name="x"/> is moved.</summary>
    public float[] ShiftsOf(float x) =>
        twinDistance == 0 || x < -twinDistance / 2 ? [0] : x > twinDistance / 2 ? [twinDistance] : [0, twinDistance];

    /// <summary>For things that lie thinly all over: the right half goes with the twin.</summary>
    public Vector3 Spread(Vector3 position) => position.X > 0 ? position + Vector3.UnitX * twinDistance : position;

    /// <summary>The shapes of a solid with how far each is moved: ground grows wider, all else stands again with the twin.</summary>
    public IEnumerable<(JsonElement Shape, float Shift)> ShapesOf(JsonElement solid) => solid.Field("shapes").Items().SelectMany(
        shape => IsGround(shape)
            ? [(Widened(shape, twinDistance), 0f)]
            : ShiftsOf(shape.Field("at").Triple().X).Select(shift => (shape, shift)));

    public float GroundHeight(float x, float z) => _ground == null
        ? scene.Field("groundY").Number()
        : _ground.At.Y + FlatShapes.GroundHeight(_ground, x - _ground.At.X, z - _ground.At.Z);

    public bool IsKeptClear(float x, float z) => _keep.Any(area => Holds(area, x, z));

    /// <summary>Whether a rectangle [x0, z0, x1, z1] or a circle [x, z, radius] holds the point.</summary>
    public static bool Holds(JsonElement area, float x, float z) => area.Numbers() switch
    {
        [float x0, float z0, float x1, float z1] => x > x0 && x < x1 && z > z0 && z < z1,
        [float cx, float cz, float radius] => float.Hypot(x - cx, z - cz) < radius,
        _ => throw new RecipeException("An area is [x0, z0, x1, z1] or [x, z, radius].", area.GetRawText()),
    };

    private static bool IsGround(JsonElement shape) => shape.Field("ground").IsSet();

    private static JsonElement Widened(JsonElement ground, float by)
    {
        if (by == 0)
        {
            return ground;
        }

        System.Text.Json.Nodes.JsonNode wide = JsonSerializer.SerializeToNode(ground)!;
        foreach ((string field, float growth) in new[] { ("ground", by), ("at", by / 2), ("hole", by / 2) }.Where(pair =>
            wide[pair.Item1] != null))
        {
            wide[field]![0] = ground.Field(field).Item(0).Number() + growth;
        }

        return JsonSerializer.SerializeToElement(wide);
    }

    /// <summary>A height that is no number stands for "on the ground".</summary>
    private static Placement Placed(JsonElement place) => new(
        place.Item(0).GetString()!, new Vector3(place.Item(1).Number(), place.Item(5).Number(float.NaN), place.Item(2).Number()),
        place.Item(3).Number(), place.Item(4).Number(1), place.Item(6));

    private Placement Grounded(Placement placement, float shift)
    {
        Vector3 position = placement.Position + Vector3.UnitX * shift;
        if (float.IsNaN(position.Y))
        {
            position.Y = GroundHeight(position.X, position.Z) - Sunk;
        }

        return placement with { Position = position };
    }

    private IEnumerable<Placement> Scattered(JsonElement scatter)
    {
        scatter.Only("id", "n", "box", "not", "size", "seed", "patch", "drift", "colors");
        int count = scatter.Field("n").Whole(), seed = scatter.Field("seed").Whole(1);
        Vector4 box = scatter.Field("box").Quad();
        Vector2 sizes = scatter.Field("size").Pair(new Vector2(0.8f, 1.3f));
        string prop = scatter.Field("id").GetString()!;
        for (int i = 0, placed = 0; placed < count; i++)
        {
            if (i > count * MostTriesForOne)
            {
                throw new RecipeException($"There is room for only {placed} of {count} scattered '{prop}'. Widen the box.", prop);
            }

            float x = float.Lerp(box.X, box.Z, Dice.Hash(i, 1, seed)), z = float.Lerp(box.Y, box.W, Dice.Hash(i, 2, seed));
            if (IsKeptClear(x, z) || scatter.Field("not").Items().Any(area => Holds(area, x, z))
                || Geometry.Noise(x / 2, z / 2, scatter.Field("patch").Whole(31)) < scatter.Field("drift").Number())
            {
                continue;
            }

            placed++;
            float size = float.Lerp(sizes.X, sizes.Y, Dice.Hash(i, 4, seed));
            yield return new Placement(prop, new Vector3(x, float.NaN, z), 360 * Dice.Hash(i, 3, seed), size, scatter.Field("colors"));
        }
    }
}
