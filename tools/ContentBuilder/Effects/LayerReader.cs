using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Reads one layer of an effect.</summary>
internal sealed class LayerReader(JsonElement layer, KitUse kit, RecipeBook book, EffectColors colors)
{
    /// <summary>A plain list of colours is spread over this share of the life; the last one stays.</summary>
    private const float ColorShare = 0.6f;

    private static readonly (string Field, LayerKind Kind)[] Kinds =
    [
        ("light", LayerKind.Light), ("shake", LayerKind.Shake), ("trail", LayerKind.Trail), ("arc", LayerKind.Arc),
        ("beam", LayerKind.Beam), ("mesh", LayerKind.Mesh), ("shell", LayerKind.Shell), ("as", LayerKind.Picture),
    ];

    private static readonly string[] Fields =
    [
        .. Kinds.Select(kind => kind.Field),
        .. "n t during life on follow fixed weak at in loose go speed spread lift fall drag bounce rest hop swirl sway up to pull arch"
            .Split(' '),
        .. "size vary tall swell c a cut glow face stretch turn spin tumble same pose stand front near ghost grow".Split(' '),
        .. "steps step wide flat even tilt reach rear jag every wave".Split(' '),
    ];

    private JsonElement this[string field] => layer.Field(field);

    public static EffectPlace ReadPlace(string text, bool onTarget)
    {
        var name = text.Split(':')[^1];
        var node = EffectNodes.Names.ToList().IndexOf(name);
        return node >= 0
            ? new EffectPlace((EffectNode)node, text.Contains(':') ? text[0] == 'b' : onTarget)
            : throw RecipeException.Unknown("node", name, EffectNodes.Names);
    }

    public EffectLayer Read(EffectTiming timing, EffectNode anchor)
    {
        if (layer.Fields().Select(field => field.Name).Except(Fields).FirstOrDefault() is { } unknown)
        {
            throw RecipeException.Unknown("field", unknown, Fields);
        }

        var kind = Kinds.Where(kind => this[kind.Field].IsSet()).Select(kind => (LayerKind?)kind.Kind).FirstOrDefault()
            ?? throw new InvalidOperationException($"A layer needs one of {string.Join(", ", Kinds.Select(kind => kind.Field))} or use.");
        var mesh = this["mesh"].Text();
        _ = mesh is null ? default : book["meshes"].Entry(mesh, "mesh");
        return new EffectLayer(kind, ReadEmission(timing, anchor), ReadFlight(kind), ReadLook(), ReadStrip())
        {
            Pictures = this["as"].IsSet() ? [.. this["as"].Items().Select(name => CellOf(name.GetString()!))] : [CellOf("streak")],
            ModelName = mesh is null ? "" : EffectReader.ModelName(mesh),
            Colors = ReadColors(),
            Alpha = ReadKeys(this["a"], 1),
            Size = ReadKeys(this["light"].Or(this["shake"]).Or(this["size"]), 0.3f),
            Cut = ReadKeys(this["cut"], 0),
            Up = ReadKeys(this["up"], 0),
            Pull = ReadKeys(this["pull"], new LifeKeys([new(0, 0), new(0.25f, 0.0625f), new(0.5f, 0.25f), new(0.75f, 0.5625f), new(1, 1)])),
            Width = ReadKeys(this["wide"], 0.2f),
            Rear = ReadKeys(this["rear"], 0),
            Reach = ReadKeys(this["reach"], 1),
        };
    }

    private static bool IsOn(JsonElement value) => value.ValueKind == JsonValueKind.Number ? value.Number() != 0 : value.Flag();

    private static Spread ReadSpread(JsonElement value, float fallback = 0) =>
        value.Pair(new Vector2(fallback)) is var pair ? new(pair.X, pair.Y) : default;

    private static T ReadWord<T>(JsonElement value, string kind)
        where T : struct, Enum
    {
        return value.ValueKind != JsonValueKind.String ? default
            : Enum.TryParse<T>(value.GetString(), ignoreCase: true, out var word) ? word
            : throw RecipeException.Unknown(kind, value.GetString()!, Enum.GetNames<T>().Select(name => name.ToLowerInvariant()));
    }

    private static IEnumerable<(float When, JsonElement Value)> Timed(JsonElement keys, float share)
    {
        var items = keys.Items();
        return items.Select((item, i) => item.ValueKind == JsonValueKind.Array
            ? (item.Item(0).Number(), item.Item(1))
            : (share * i / Math.Max(1, items.Length - 1), item));
    }

    private static LifeKeys ReadKeys(JsonElement keys, LifeKeys fallback) =>
        keys.Items().Length == 0 ? fallback : new LifeKeys([.. Timed(keys, 1).Select(key => new Vector2(key.When, key.Value.Number()))]);

    private ColorKey[] ReadColors() => this["c"].IsSet()
        ? [.. Timed(this["c"], ColorShare).Select(key => colors.Key(key.When, kit.Fill(key.Value.GetString()!)))]
        : [colors.Key(0, "cream")];

    private int CellOf(string shape)
    {
        book["shapes"].Entry(shape, "shape");
        return book["shapes"].Fields().TakeWhile(other => other.Name != shape).Count();
    }

    private Emission ReadEmission(EffectTiming timing, EffectNode anchor)
    {
        var count = this["n"].Whole(1);
        var life = ReadSpread(this["life"], timing.Length);
        var follow = kit.Replaced(layer, "follow");
        var shape = ReadWord<BirthShape>(this["in"].Item(0), "place");
        return new Emission
        {
            Count = count > 0 ? count : throw new InvalidOperationException("'n' must be 1 or more."),
            Start = kit.Delay + this["t"].Number(),
            During = this["during"].Number(),
            Life = life,
            On = kit.Replaced(layer, "on").Text() is { } node ? ReadPlace(node, onTarget: false) : new EffectPlace(anchor),
            Follows = follow.IsSet() ? IsOn(follow) : life.Most == 0 && timing.Follows,
            FacesViewer = IsOn(this["fixed"]),
            WeakShare = kit.Replaced(layer, "weak").Number(count < 4 ? 1 : 0.6f),
            Scale = kit.Scale,
            Middle = this["at"].Triple() + kit.Offset,
            Shape = shape == BirthShape.Ring && this["in"].Item(3).IsSet() ? BirthShape.Bow : shape,
            Measures = this["in"].Triple(first: 1),
            Looseness = this["loose"].Number(),
        };
    }

    private Flight ReadFlight(LayerKind kind) => new()
    {
        Direction = this["go"].ValueKind == JsonValueKind.Array ? this["go"].Triple().Normalized : null,
        Speed = ReadSpread(this["speed"]),
        Cone = this["spread"].Number(),
        Lift = ReadSpread(this["lift"]),
        Gravity = this["fall"].Number(),
        Drag = this["drag"].Number(),
        Bounce = this["bounce"].IsSet() ? this["bounce"].Number() : null,
        RestHeight = this["rest"].Number(),
        Hop = this["hop"].Pair(),
        Swirl = this["swirl"].Number(),
        Sway = this["sway"].Pair(),
        To = (this["to"].Text() ?? (kind == LayerKind.Beam ? "e_spine" : null)) is { } node ? ReadPlace(node, onTarget: true) : null,
        Arch = this["arch"].Number(),
    };

    private ParticleLook ReadLook()
    {
        var isFixed = this["face"].ValueKind == JsonValueKind.Array;
        return new ParticleLook
        {
            Vary = ReadSpread(this["vary"], 1),
            Tall = this["tall"].Number(1),
            Swell = this["swell"].Number(),
            Glow = this["glow"].Number(),
            Facing = isFixed ? ParticleFacing.Fixed : ReadWord<ParticleFacing>(this["face"], "facing"),
            Pose = (isFixed ? this["face"] : this["pose"].Or(this["tilt"])).Triple(),
            Stretch = this["stretch"].Number(),
            StartTurn = ReadWord<StartTurn>(this["turn"], "turn"),
            Turn = ReadSpread(this["turn"]),
            Spin = ReadSpread(this["spin"]),
            Tumble = this["tumble"].Triple(),
            TumblesAlike = IsOn(this["same"]),
            Stand = this["stand"].Number(),
            IsInFront = IsOn(this["front"]),
            Near = this["near"].IsSet() ? this["near"].Number() : null,
            Ghost = this["ghost"].Number(),
            Shell = ReadWord<ShellKind>(this["shell"], "shell"),
            Grow = this["grow"].Number(),
        };
    }

    private StripShape ReadStrip() => new()
    {
        Steps = this["steps"].Whole(10),
        StepLength = this["step"].Number(),
        TrailSeconds = this["trail"].Number(),
        Arc = this["arc"].Triple(),
        Jag = this["jag"].Number(),
        JagSeconds = this["every"].Number(9),
        Wave = this["wave"].Triple(),
        LiesFlat = IsOn(this["flat"]),
        IsEven = IsOn(this["even"]),
    };
}
