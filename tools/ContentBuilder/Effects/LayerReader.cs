using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Makes one layer of an effect from its fields.</summary>
internal sealed class LayerReader(LayerFields layer, KitUse kit, RecipeBook book, EffectColors colors)
{
    /// <summary>A plain list of colours is spread over this share of the life; the last one stays.</summary>
    private const float ColorShare = 0.6f;

    private bool HasFixedTurn => layer.Face.ValueKind == JsonValueKind.Array;

    public static EffectPlace ReadPlace(string text, bool onTarget)
    {
        string name = text.Split(':')[^1];
        int node = EffectNodes.Names.ToList().IndexOf(name);
        return node >= 0
            ? new EffectPlace((EffectNode)node, text.Contains(':') ? text[0] == 'b' : onTarget)
            : throw RecipeException.Unknown("node", name, EffectNodes.Names);
    }

    public EffectLayer Read(EffectTiming timing, EffectNode anchor)
    {
        LayerKind kind = FindKind();
        _ = layer.Mesh is null ? default : book["meshes"].Entry(layer.Mesh, "mesh");
        return new EffectLayer(kind, ReadEmission(timing, anchor), ReadFlight(kind), ReadLook(), ReadStrip())
        {
            Pictures = Array.ConvertAll(layer.As ?? ["streak"], CellOf),
            ModelName = layer.Mesh is null ? "" : EffectReader.ModelName(layer.Mesh),
            Colors = ReadColors(),
            Alpha = layer.A,
            Size = layer.Light ?? layer.Shake ?? layer.Size,
            Cut = layer.Cut,
            Up = layer.Up,
            Pull = layer.Pull,
            Width = layer.Wide,
            Rear = layer.Rear,
            Reach = layer.Reach,
        };
    }

    private static T ReadWord<T>(JsonElement value, string field)
        where T : struct, Enum =>
        value.ValueKind == JsonValueKind.String ? (T)RecipeFields.ReadWord(value.GetString()!, typeof(T), field) : default;

    private LayerKind FindKind() => layer switch
    {
        { Light: not null } => LayerKind.Light,
        { Shake: not null } => LayerKind.Shake,
        { Trail: not null } => LayerKind.Trail,
        { Arc: not null } => LayerKind.Arc,
        { Beam: not null } => LayerKind.Beam,
        { Mesh: not null } => LayerKind.Mesh,
        { Shell: not null } => LayerKind.Shell,
        { As: not null } => LayerKind.Picture,
        _ => throw new InvalidOperationException("A layer needs one of light, shake, trail, arc, beam, mesh, shell, as or use."),
    };

    private ColorKey[] ReadColors() => layer.C.IsSet()
        ? [.. RecipeFields.Timed(layer.C, ColorShare).Select(key => colors.Key(key.When, kit.Fill(key.Value.GetString()!)))]
        : [colors.Key(0, "cream")];

    private int CellOf(string shape)
    {
        book["shapes"].Entry(shape, "shape");
        return book["shapes"].Fields().TakeWhile(other => other.Name != shape).Count();
    }

    private Emission ReadEmission(EffectTiming timing, EffectNode anchor)
    {
        Spread life = layer.Life ?? timing.Length;
        BirthShape shape = ReadWord<BirthShape>(layer.In.Item(0), "place");
        return new Emission
        {
            Count = layer.N > 0 ? layer.N : throw new InvalidOperationException("'n' must be 1 or more."),
            Start = kit.Delay + layer.T,
            During = layer.During,
            Life = life,
            On = (kit.On ?? layer.On) is { } node ? ReadPlace(node, onTarget: false) : new EffectPlace(anchor),
            Follows = kit.Follow ?? layer.Follow ?? (life.Most == 0 && timing.Follows),
            FacesViewer = layer.Fixed,
            WeakShare = kit.Weak ?? layer.Weak ?? (layer.N < 4 ? 1 : 0.6f),
            Scale = kit.Scale,
            Middle = layer.At + kit.Offset,
            Shape = shape == BirthShape.Ring && layer.In.Item(3).IsSet() ? BirthShape.Bow : shape,
            Measures = layer.In.Triple(first: 1),
            Looseness = layer.Loose,
        };
    }

    private Flight ReadFlight(LayerKind kind) => new()
    {
        Direction = layer.Go?.Normalized,
        Speed = layer.Speed,
        Cone = layer.Spread,
        Lift = layer.Lift,
        Gravity = layer.Fall,
        Drag = layer.Drag,
        Bounce = layer.Bounce,
        RestHeight = layer.Rest,
        Hop = layer.Hop,
        Swirl = layer.Swirl,
        Sway = layer.Sway,
        To = (layer.To ?? (kind == LayerKind.Beam ? "e_spine" : null)) is { } node ? ReadPlace(node, onTarget: true) : null,
        Arch = layer.Arch,
    };

    private ParticleLook ReadLook() => new()
    {
        Vary = layer.Vary,
        Tall = layer.Tall,
        Swell = layer.Swell,
        Glow = layer.Glow,
        Facing = HasFixedTurn ? ParticleFacing.Fixed : ReadWord<ParticleFacing>(layer.Face, "facing"),
        Pose = HasFixedTurn ? layer.Face.Triple() : layer.Pose ?? layer.Tilt,
        Stretch = layer.Stretch,
        StartTurn = ReadWord<StartTurn>(layer.Turn, "turn"),
        Turn = layer.Turn.Pair() is var turn ? new Spread(turn.X, turn.Y) : default,
        Spin = layer.Spin,
        Tumble = layer.Tumble,
        TumblesAlike = layer.Same,
        Stand = layer.Stand,
        IsInFront = layer.Front,
        Near = layer.Near,
        Ghost = layer.Ghost,
        Shell = layer.Shell ?? default,
        Grow = layer.Grow,
    };

    private StripShape ReadStrip() => new()
    {
        Steps = layer.Steps,
        StepLength = layer.Step,
        TrailSeconds = layer.Trail ?? 0,
        Arc = layer.Arc ?? default,
        Jag = layer.Jag,
        JagSeconds = layer.Every,
        Wave = layer.Wave,
        LiesFlat = layer.Flat,
        IsEven = layer.Even,
    };
}
