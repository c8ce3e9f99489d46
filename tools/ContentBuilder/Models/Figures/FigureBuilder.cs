/*
 * Assembles a model from recipe data. The constructor does the work in a fixed order: it mixes the
 * colours, adds the parts with their parents first, reads the anchors, hangs the weapons on the
 * hand anchors, and then makes the Sculpture from the emitted corners. _parts and the emitter grow
 * in step, since corners refer to parts by index. ToMesh and ToPlan then bake and pack the result.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Puts a figure together from its body, its own shapes and its weapons. A prop is a figure without a body.</summary>
public sealed class FigureBuilder
{
    public const string Root = "root";
    private const string WeaponPrefix = "wpn_";
    private static readonly string[] NodeNames = [.. EffectNodes.Names, "p_hand_r", "p_hand_l"];
    private readonly RecipeBook _book;
    private readonly JsonElement _recipe;
    private readonly JsonElement _body;
    private readonly ColorSlots _slots;
    private readonly ShapeEmitter _emitter;
    /// <summary>
    /// The root is index 0 and has no parent, hence -1. Later parts refer to their parent by its
    /// index here.
    /// </summary>
    private readonly List<ModelPart> _parts = [new(Root, -1, Matrix4x4.Identity)];
    private readonly Dictionary<string, Anchor> _anchors = [];

    /// <summary>Builds the figure; <paramref name="colors"/> are laid over all its other colours.</summary>
    public FigureBuilder(RecipeBook book, JsonElement recipe, int stars = 1, Fineness? fineness = null, JsonElement colors = default)
    {
        _book = book;
        _recipe = recipe;
        _body = BodyOf(book, recipe);
        // Stars count from 1, the entries from 0.
        JsonElement level = book["stars"].Item(stars - 1).Only("size", "colors");
        Fineness wanted = fineness ?? new Fineness(1);
        float detail = recipe.Field("detail").Number(1);

        // A quarter of the slack takes twice the sides.
        _emitter = new ShapeEmitter(book, stars, new Fineness(Math.Max(wanted.Detail, detail), wanted.Slack / (detail * detail)));
        string[] painted = [.. _emitter.ColorsOf(AllShapes)];
        // Later layers cover earlier ones: defaults, body, recipe, star level, then the colours
        // passed in.
        _slots = ColorSlots.Default.With(_body.Field("colors")).With(recipe.Field("colors"), painted)
            .With(level.Field("colors")).With(colors, painted);
        Size = recipe.Field("size").Number(1) * level.Field("size").Number(1);

        foreach (JsonProperty part in PartEntries)
        {
            RecipeFields.Read<FigurePartFields>(part.Value);
            AddPart(part.Name, 0);
        }

        // Must come after the parts and before the weapons, which look up their hand among the
        // anchors.
        ReadAnchors();
        AddWeapons();
        // Counted after the weapons, because each of them is a part too.
        if (_parts.Count > ModelPart.MostInModel)
        {
            throw new RecipeException($"'{Id}' has {_parts.Count} parts; at most {ModelPart.MostInModel} can move.", Id);
        }

        Sculpture = new Sculpture(_parts, _emitter.Corners);
        // Weapons are left out so that a raised one doesn't lift the anchor. Max throws if no
        // other corner is left.
        float top = Sculpture.AtRest.Where(corner => !_parts[corner.Part].Name.StartsWith(WeaponPrefix)).Max(corner => corner.Position.Y);
        // Sits 0.1 above the top, rounded to hundredths: a top of 1.5 gives 1.6. An "m_buff" from
        // the recipes wins.
        _anchors.TryAdd("m_buff", new Anchor(Root, new Vector3(0, Geometry.Round((top + 0.1f) * 100) / 100f, 0), default));
    }

    public Sculpture Sculpture { get; }

    public float Size { get; }

    /// <summary>
    /// Worked out anew at each enumeration. An anchor on an unknown part throws here, not when it
    /// is read.
    /// </summary>
    public IEnumerable<ModelNode> Nodes => _anchors.Select(pair =>
        new ModelNode(pair.Key, IndexOf(pair.Value.Part), pair.Value.Position, Quaternion.Euler(pair.Value.Turn)));

    private string Id => _recipe.Field("id").Text() ?? "";

    /// <summary>Those of its body, then its own.</summary>
    private IEnumerable<JsonProperty> PartEntries => _body.Field("parts").Fields().Concat(_recipe.Field("parts").Fields());

    private IEnumerable<string> PartNames => PartEntries.Select(part => part.Name);

    private IEnumerable<JsonElement> AllShapes => PartEntries.Select(part => part.Value).Concat(Weapons.Select(weapon => weapon.Recipe))
        .SelectMany(owner => owner.Field("shapes").Items());

    /// <summary>
    /// The right hand comes first, which decides the order of the weapon parts and the numbers of
    /// their tips.
    /// </summary>
    private IEnumerable<(string Side, string Name, JsonElement Recipe)> Weapons =>
        from side in new[] { "r", "l" }
        let name = _recipe.Field("hold").Only("r", "l").Field(side).Text()
        where name != null
        select (side, name, _book["weapons"].Entry(name, "weapon").Only("attack", "rot", "tip", "shapes"));

    public static JsonElement BodyOf(RecipeBook book, JsonElement recipe) => recipe.Field("body").Text() is { } body
        ? book["bodies"].Entry(body, "body").Only("set", "colors", "nodes", "parts")
        : default;

    /// <summary>Bakes the shading and packs the mesh.</summary>
    public ModelMesh ToMesh(SurfaceUse use) => new MeshPacker().Add(Sculpture.Bake(_recipe.Field("ao")).Corners, use).ToMesh();

    /// <summary>
    /// The mesh stays unscaled and the plan carries Size beside it, but the bounds are already
    /// scaled.
    /// </summary>
    public ModelPlan ToPlan(SurfaceUse use)
    {
        Bounds bounds = Sculpture.Bounds.Transformed(Matrix4x4.CreateScale(Size));
        return new ModelPlan(ToMesh(use), [.. _parts], [.. Nodes], bounds) { Size = Size };
    }

    /// <summary>
    /// A mirror image keeps turns about the mirrored axis and reverses those about the other two,
    /// the opposite of what happens to positions.
    /// </summary>
    private static Vector3 MirrorTurn(Vector3 turn) => turn * -Geometry.MirrorX;

    private int IndexOf(string part) => _parts.FindIndex(other => other.Name == part) is >= 0 and var index
        ? index
        : throw RecipeException.Unknown("part", part, _parts.Select(other => other.Name));

    /// <summary>
    /// The figure's own value wins over its body's, field by field, so a recipe can change one
    /// field of an inherited part.
    /// </summary>
    private JsonElement FieldOf(string part, string field) =>
        _recipe.Field("parts").Field(part).Field(field).Or(_body.Field("parts").Field(part).Field(field));

    /// <summary>
    /// Own shapes are added after those of the body, unless "replace" drops the inherited ones.
    /// </summary>
    private JsonElement[] ShapesOf(string part)
    {
        JsonElement own = _recipe.Field("parts").Field(part);
        JsonElement inherited = own.Field("replace").Flag() ? default : _body.Field("parts").Field(part).Field("shapes");
        return [.. inherited.Items(), .. own.Field("shapes").Items()];
    }

    /// <summary>
    /// Adds a part after its parent, so that a parent's index is known and lower. A name in both
    /// body and recipe comes twice, and a parent may be added early, so known parts return at once;
    /// this also ends the climb at the root.
    /// </summary>
    private void AddPart(string name, int depth)
    {
        if (_parts.Exists(part => part.Name == name))
        {
            return;
        }

        if (!PartNames.Contains(name))
        {
            throw RecipeException.Unknown("part", name, PartNames);
        }

        // A part enters _parts only after its parent, so a ring of parts would climb forever. A
        // chain longer than the allowed number of parts is taken for one.
        if (depth > ModelPart.MostInModel)
        {
            throw new RecipeException($"The part '{name}' of '{Id}' sits on itself.", Id);
        }

        string parent = FieldOf(name, "on").Text() ?? Root;
        AddPart(parent, depth + 1);

        // A left part without shapes of its own is the mirror image of the right one.
        string source = name.EndsWith("_l") && ShapesOf(name).Length == 0 ? name[..^2] + "_r" : name;
        // A value set for the part itself is used as written; only one borrowed from the right
        // side is mirrored. So "arm_l" can take its shapes from "arm_r" and still have its own
        // "at".
        Vector3 Read(string field, Vector3 mirror) =>
            FieldOf(name, field).IsSet() ? FieldOf(name, field).Triple() : FieldOf(source, field).Triple() * mirror;
        // The turn comes first, about the part's own origin, and then the move to its place.
        Matrix4x4 rest = ModelPart.Turn(Read("rot", MirrorTurn(Vector3.One))) * Matrix4x4.CreateTranslation(Read("at", Geometry.MirrorX));
        Add(new ModelPart(name, IndexOf(parent), rest, Read("spin", Vector3.One)), ShapesOf(source), mirrored: source != name);
    }

    private void Add(ModelPart part, JsonElement[] shapes, bool mirrored)
    {
        // _parts.Count is the index that the part is about to get, so the shapes must be emitted
        // before it is added.
        _emitter.Emit(shapes, _slots, Matrix4x4.CreateScale(mirrored ? Geometry.MirrorX : Vector3.One), _parts.Count);
        _parts.Add(part);
    }

    private void ReadAnchors()
    {
        // The body's nodes are read first, so the recipe's overwrite those of the same name.
        foreach (JsonProperty node in new[] { _body, _recipe }.SelectMany(owner => owner.Field("nodes").Only(NodeNames).Fields()))
        {
            // An entry is one array: the part's name, three numbers for the position, three for
            // the turn.
            _anchors[node.Name] = new Anchor(node.Value.Item(0).GetString()!, node.Value.Triple(1), node.Value.Triple(4));
        }

        // ToList takes a copy, because the loop adds to the dictionary. TryAdd keeps a left anchor
        // that was given explicitly.
        foreach ((string name, Anchor right) in _anchors.Where(pair => pair.Key.EndsWith("_r")).ToList())
        {
            var left = new Anchor(right.Part.Replace("_r", "_l"), right.Position * Geometry.MirrorX, MirrorTurn(right.Turn));
            _anchors.TryAdd(name[..^2] + "_l", left);
        }
    }

    private void AddWeapons()
    {
        int count = 0;
        foreach ((string side, string name, JsonElement weapon) in Weapons)
        {
            Anchor hand = _anchors.GetValueOrDefault("p_hand_" + side)
                ?? throw new RecipeException($"'{Id}' has no hand for '{name}'.", Id);
            bool left = side == "l";
            Vector3 turn = weapon.Field("rot").Triple();
            // Without "rot" the weapon takes the turn of the hand anchor. A "rot" replaces that
            // turn and is written for the right hand, so the left one mirrors it.
            turn = !weapon.Field("rot").IsSet() ? hand.Turn : left ? MirrorTurn(turn) : turn;
            Matrix4x4 rest = ModelPart.Turn(turn) * Matrix4x4.CreateTranslation(hand.Position);
            Add(new ModelPart(WeaponPrefix + side, IndexOf(hand.Part), rest), weapon.Field("shapes").Items(), left);
            Vector3 tip = weapon.Field("tip").IsSet() ? weapon.Field("tip").Triple() : new Vector3(0, 0.3f, 0);
            // The number counts weapons, not hands: a single weapon in the left hand gets
            // "e_w_01". The assignment replaces an anchor of that name from the recipes.
            _anchors[$"e_w_0{++count}"] = new Anchor(WeaponPrefix + side, left ? tip * Geometry.MirrorX : tip, default);
        }

        // Where no weapon or recipe gave a tip, the hand itself serves as one.
        foreach ((string tip, string hand) in new[] { ("e_w_01", "p_hand_r"), ("e_w_02", "p_hand_l") })
        {
            if (_anchors.TryGetValue(hand, out Anchor? anchor))
            {
                _anchors.TryAdd(tip, anchor);
            }
        }
    }

    private sealed record Anchor(string Part, Vector3 Position, Vector3 Turn);
}
