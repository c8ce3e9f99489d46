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
        EffectFields effect = RecipeFields.Read<EffectFields>(book["effects"].Entry(name, "effect"));
        var timing = new EffectTiming(
            effect.Len, effect.Out, effect.Loop, effect.Follow,
            IsOptional: effect.Weak == 0,
            IsFiller: name.StartsWith("bits-", StringComparison.Ordinal));
        EffectNode anchor = LayerReader.ReadPlace(effect.At, onTarget: false).Node;
        EffectLayer[] layers = [.. Unfold(effect.Layers, new KitUse(), 0).Select(layer => layer.Read(timing, anchor))];
        return timing.Length > 0 && layers.Length <= MostLayers
            ? new ParticleEffect(timing, anchor, layers)
            : throw new RecipeException($"An effect needs a 'len' above 0 and at most {MostLayers} layers.", name);
    }

    private IEnumerable<LayerReader> Unfold(JsonElement layers, KitUse outer, int depth)
    {
        return layers.Items().SelectMany(layer => layer.Field("use").Text() switch
        {
            null => [new LayerReader(RecipeFields.Read<LayerFields>(layer), outer, book, colors)],
            var kit when depth > DeepestKit => throw new RecipeException($"The kit '{kit}' uses itself.", kit),
            var kit => Unfold(book["kits"].Entry(kit, "kit"), outer.Inside(RecipeFields.Read<LayerKitFields>(layer)), depth + 1),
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

    /// <summary>What the outermost use that names a node, follows or spares weak machines says in place of the layer.</summary>
    public string? On { get; private init; }

    /// <inheritdoc cref="On"/>
    public bool? Follow { get; private init; }

    /// <inheritdoc cref="On"/>
    public float? Weak { get; private init; }

    private string[] Colors { get; init; } = [];

    public KitUse Inside(LayerKitFields use) => new()
    {
        Scale = Scale * use.Size,
        Delay = Delay + use.T,
        Offset = Offset + (use.At / use.Size),
        On = On ?? use.On,
        Follow = Follow ?? use.Follow,
        Weak = Weak ?? use.Weak,
        Colors = Array.ConvertAll(use.C, Fill),
    };

    /// <summary>The colour that a place "a" to "d" of the kit is filled with; other names stay.</summary>
    public string Fill(string name) =>
        name.Length == 1 && Slots.IndexOf(name[0]) is >= 0 and var slot && slot < Colors.Length ? Colors[slot] : name;
}
