/*
 * Turns the JSON of one scene into a SceneryPlan. Build sculpts the solids into the main layer,
 * then AddProps and AddAir put the props, glows, lamps and shadows with them. All of this gathers
 * in two shared places, the layer builders and the floor baker, so whatever adds to them has to
 * run before Build converts the layers and bakes the floor for its result. As nothing is cleared
 * afterwards, an instance serves for one Build.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Builds a board with its surroundings, or the town.</summary>
public sealed class SceneryBuilder(RecipeBook book, JsonElement scene, float twinDistance = 0)
{
    private const string AllElse = "all else";

    private static readonly string[] Fields =
    [
        "id", "name", "like", "also", "palette", "colors", "light", "vignette", "sky", "bloom", "cameras", "layers", "keep", "groundY",
        "place", "scatter", "solid", "water", "contact", "glow", "lamps", "motes",
    ];

    private readonly SceneLayout _layout = new(scene, twinDistance);
    /// <summary>
    /// Keeps the order of first use. Solids, props and air all ask for the main layer before any
    /// other, so it comes first in the plan and exists even in an empty scene.
    /// </summary>
    private readonly OrderedDictionary<string, LayerBuilder> _layers = [];
    private readonly FloorMapBaker _floor = new(new SceneLayout(scene, twinDistance), LookReader.ReadAtmosphere(scene));

    /// <summary>
    /// This emitter only walks the shapes and their kits for colour names; it emits no triangles.
    /// </summary>
    private readonly ColorSlots _slots = ColorSlots.Default.With(scene.Field("colors"), new ShapeEmitter(book, stars: 1, new Fineness(1))
        .ColorsOf(scene.Field("solid").Items().Concat(scene.Field("water").Items()).SelectMany(solid => solid.Field("shapes").Items())));

    /// <summary>
    /// The layer whose whole rule is the text "all else", or "Ground" if the scene has no such
    /// layer.
    /// </summary>
    private LayerBuilder MainLayer => Layer(rule => rule.ValueKind == JsonValueKind.String && rule.ValueEquals(AllElse));

    public SceneryPlan Build()
    {
        scene.Only(Fields);
        foreach (JsonElement solid in scene.Field("solid").Items())
        {
            solid.Only("shapes", "ink", "noCast", "floor", "ao");
            List<Corner> corners = Sculpt(solid).Bake(solid.Field("ao")).Corners;
            MainLayer.Packer.Add(corners, LayerBuilder.UseOf(solid));
            // The same baked corners are drawn and cast shadows, but a floor stays out of the
            // casters, since the map is baked for the floor itself.
            if (LayerBuilder.UseOf(solid) is { CastsShadow: true, IsFloor: false })
            {
                _floor.Casters.AddRange(corners);
            }
        }

        AddProps();
        AddAir();
        JsonElement match = book["match"];
        IEnumerable<JsonProperty> cameras = scene.Field("cameras").Or(match).Fields().Where(field =>
            field.Value.Only("at", "eye", "pitch", "yaw", "dist", "fov", "light", "vignette").Field("fov").IsSet());
        // Sorting by a truth value puts "home" or "camera" first, and the stable sort leaves the
        // rest as written: far, home, near becomes home, far, near.
        return new SceneryPlan(
            [.. _layers.Values.Select(layer => layer.ToLayer())],
            [.. scene.Field("water").Items().Select(BuildWater)],
            [.. _floor.Lamps],
            _floor.Bake(),
            LookReader.ReadSky(scene.Field("sky")),
            LookReader.ReadBloom(scene.Field("bloom").Or(match.Field("bloom"))),
            new(cameras.OrderByDescending(camera => camera.Name is "home" or "camera")
                .Select(camera => KeyValuePair.Create(camera.Name, ReadViewpoint(camera.Value)))));
    }

    private Viewpoint ReadViewpoint(JsonElement camera)
    {
        Viewpoint viewpoint = LookReader.ReadViewpoint(camera, scene);
        Atmosphere air = viewpoint.Atmosphere;
        // A twin distance of 8 adds (4, 0, 0, 4); without a twin nothing changes.
        air.ShadowArea += new Vector4(twinDistance / 2, 0, 0, twinDistance / 2);
        return viewpoint with { Atmosphere = air };
    }

    /// <summary>
    /// The first layer in written order whose rule holds wins, so an earlier rule hides a later
    /// one. A layer is made when it is first asked for, which keeps layers that nothing uses out of
    /// the plan.
    /// </summary>
    private LayerBuilder Layer(Func<JsonElement, bool> holds, LayerBuilder? fallback = null)
    {
        string? name = scene.Field("layers").Fields().Where(layer => holds(layer.Value)).Select(layer => layer.Name).FirstOrDefault();
        if (name == null && fallback != null)
        {
            return fallback;
        }

        name ??= "Ground";
        _layers.TryAdd(name, new LayerBuilder(name));
        return _layers[name];
    }

    /// <summary>A layer names its props, or gives the rectangle in which they stand.</summary>
    private LayerBuilder LayerOf(Placement placement) => Layer(
        rule => rule.Item(0).ValueKind == JsonValueKind.Number
            ? SceneLayout.Holds(rule, placement.Position.X, placement.Position.Z)
            : rule.Items().Any(prop => prop.ValueEquals(placement.Prop)),
        MainLayer);

    /// <summary>
    /// Emits each shape on its own because each comes with its own shift along X. One emitter takes
    /// them all, so they end in a single list, and part 0 is the lone root part.
    /// </summary>
    private Sculpture Sculpt(JsonElement solid)
    {
        var emitter = new ShapeEmitter(book, stars: 1, new Fineness(1));
        foreach ((JsonElement shape, float shift) in _layout.ShapesOf(solid))
        {
            emitter.Emit([shape], _slots, Matrix4x4.CreateTranslation(shift, 0, 0), part: 0);
        }

        return new Sculpture([new ModelPart("root", -1, Matrix4x4.Identity)], emitter.Corners);
    }

    /// <summary>
    /// Water shares the sculpting of solids but gets a mesh of its own: it is not baked with "ao",
    /// joins no layer and casts no shadow on the floor map.
    /// </summary>
    private Water BuildWater(JsonElement water) => new(
        new MeshPacker().Add(Sculpt(water.Only("shapes", "wave", "foam")).Corners, default).ToMesh(), water.Field("wave").Quad(),
            Atmosphere.ToLinear(water.Field("foam").Rgb()));

    private void AddProps()
    {
        Dictionary<string, JsonElement> recipes = book["props"].Items().ToDictionary(prop => prop.Field("id").GetString()!);
        IEnumerable<string> sorted = scene.Field("layers").Fields().SelectMany(layer => layer.Value.Items())
            .Where(rule => rule.ValueKind == JsonValueKind.String).Select(rule => rule.GetString()!);
        // A misspelt prop in a layer's list would match no placement, and its props would quietly
        // land in the main layer; so the names are checked before anything is placed.
        if (sorted.Except([.. recipes.Keys, AllElse]).FirstOrDefault() is { } unknown)
        {
            throw RecipeException.Unknown("prop", unknown, recipes.Keys);
        }

        // Each variant is sculpted and baked once and then shared. Only the first placement's
        // colours are used, so placements with equal Variant must have equal colours.
        var built = new Dictionary<string, (Sculpture Prop, float Radius)>();
        foreach (Placement placement in _layout.Placements)
        {
            if (!recipes.TryGetValue(placement.Prop, out JsonElement recipe))
            {
                throw RecipeException.Unknown("prop", placement.Prop, recipes.Keys);
            }

            if (!built.TryGetValue(placement.Variant, out (Sculpture Prop, float Radius) variant))
            {
                Sculpture prop = new FigureBuilder(book, recipe, colors: placement.Colors).Sculpture.Bake(recipe.Field("ao"));
                built[placement.Variant] = variant = (prop, prop.Radius);
            }

            LayerOf(placement).Add(placement, recipe, variant.Prop);
            _floor.Lamps.AddRange(
                recipe.Field("lamp").Items().Select(lamp => LookReader.ReadLamp(lamp, placement.Transform, placement.Size)));
            Matrix4x4 transform = placement.Transform;
            // The one transform also serves for the normals, which is right as long as a placement
            // only moves, turns and scales evenly.
            if (LayerBuilder.UseOf(recipe).CastsShadow)
            {
                _floor.Casters.AddRange(variant.Prop.AtRest.Select(corner => corner.Transformed(transform, transform)));
            }

            // A prop in the air has no soft shadow beneath it, but its lamps and cast shadow are
            // already added, so this check must stay below them.
            if (recipe.Field("air").Flag())
            {
                continue;
            }

            (float width, float strength, float hard) = recipe.Field("noCast").Flag() ? (1.15f, 0.42f, 0.1f) : (1.25f, 0.5f, 0.35f);
            var middle = new Vector2(placement.Position.X, placement.Position.Z);
            // A casting prop of radius 0.5 and size 2 gets a half size of 1.25 * 0.5 * 2 = 1.25,
            // one with "noCast" a fainter 1.15. The shadow takes hardness before strength, the
            // reverse of the tuple above.
            _floor.SoftShadows.Add(
                new SoftShadow(middle, new Vector2(width * variant.Radius * placement.Size), hard, strength, IsRound: true));
        }
    }

    private void AddAir()
    {
        // Repeats an entry once for each shift that the layout gives for its first number, the X
        // position.
        IEnumerable<(JsonElement Entry, Matrix4x4 Shift)> Each(string list) => scene.Field(list).Items().SelectMany(
            entry => _layout.ShiftsOf(entry.Item(0).Number()).Select(shift => (entry, Matrix4x4.CreateTranslation(shift, 0, 0))));

        _floor.Lamps.AddRange(Each("lamps").Select(lamp => LookReader.ReadLamp(lamp.Entry, lamp.Shift, 1)));
        MainLayer.Glows.AddRange(Each("glow").Select(glow => LookReader.ReadGlow(glow.Entry, glow.Shift, 1)));
        MainLayer.Glows.AddRange(scene.Field("motes").Items().SelectMany(motes => LookReader.ReadMotes(motes, _layout)));
        foreach ((JsonElement contact, Matrix4x4 shift) in Each("contact"))
        {
            Vector3 middle = contact.Triple() + shift.Translation;
            // The fourth number is the half width and the fifth the depth as a share of it: 3 and
            // 0.5 give (3, 1.5). The height in the second number is not used.
            Vector2 halfSize = contact.Item(3).Number() * new Vector2(1, contact.Item(4).Number());
            _floor.SoftShadows.Add(
                new SoftShadow(new(middle.X, middle.Z), halfSize, contact.Item(5).Number(), contact.Item(6).Number(), IsRound: false));
        }
    }
}
