using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Reads an effect with its kits unfolded and its names looked up.</summary>
public sealed class EffectReader(RecipeBook book, EffectColors colors)
{
    private const int DeepestKit = 4;
    private const int MostLayers = 64;

    public static string ModelName(string mesh) => $"effect/{mesh}";

    public ParticleEffect Read(string name)
    {
        var effect = book["effects"].Entry(name, "effect");
        var timing = new EffectTiming(
            effect.Field("len").Number(),
            effect.Field("out").Number(0.3f),
            effect.Field("loop").Flag(),
            effect.Field("follow").Flag(),
            IsOptional: effect.Field("weak").Number(1) == 0,
            IsFiller: name.StartsWith("bits-", StringComparison.Ordinal));
        var anchor = LayerReader.ReadPlace(effect.Field("at").Text() ?? "foot", onTarget: false).Node;
        EffectLayer[] layers = [.. Unfold(effect.Field("layers"), new KitUse(), 0).Select(layer => layer.Read(timing, anchor))];
        return timing.Length > 0 && layers.Length <= MostLayers
            ? new ParticleEffect(timing, anchor, layers)
            : throw new RecipeException($"An effect needs a 'len' above 0 and at most {MostLayers} layers.", name);
    }

    private IEnumerable<LayerReader> Unfold(JsonElement layers, KitUse outer, int depth)
    {
        return layers.Items().SelectMany(layer => layer.Field("use").Text() switch
        {
            null => [new LayerReader(layer, outer, book, colors)],
            var kit when depth > DeepestKit => throw new RecipeException($"The kit '{kit}' uses itself.", kit),
            var kit => Unfold(book["kits"].Entry(kit, "kit"), outer.Inside(layer), depth + 1),
        });
    }
}

/// <summary>What the uses of kits around a layer do to it.</summary>
internal sealed record KitUse
{
    private const string Slots = "abcd";

    public float Scale { get; private init; } = 1;

    public float Delay { get; private init; }

    /// <summary>In the units of the layer.</summary>
    public Vector3 Offset { get; private init; }

    /// <summary>The uses from the outermost in.</summary>
    private JsonElement[] Uses { get; init; } = [];

    private string[] Colors { get; init; } = [];

    public KitUse Inside(JsonElement use)
    {
        var size = use.Field("size").Number(1);
        return new KitUse
        {
            Scale = Scale * size,
            Delay = Delay + use.Field("t").Number(),
            Offset = Offset + (use.Field("at").Triple() / size),
            Uses = [.. Uses, use],
            Colors = [.. use.Field("c").Items().Select(name => Fill(name.GetString()!))],
        };
    }

    /// <summary>A field that a use may replace; the outermost wins.</summary>
    public JsonElement Replaced(JsonElement layer, string field) =>
        Uses.Append(layer).Select(owner => owner.Field(field)).FirstOrDefault(value => value.IsSet());

    /// <summary>The colour that a place "a" to "d" of the kit is filled with; other names stay.</summary>
    public string Fill(string name) =>
        name.Length == 1 && Slots.IndexOf(name[0]) is >= 0 and var slot && slot < Colors.Length ? Colors[slot] : name;
}
