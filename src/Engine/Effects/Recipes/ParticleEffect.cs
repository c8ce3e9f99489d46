namespace Vexmoor.Engine;

/// <summary>
/// What an effect is made of. A particle's place is a formula of its number and its age, so the same seed gives the same picture
/// at any frame rate, and the effect can be shown at any moment.
/// </summary>
public sealed class ParticleEffect : Asset, IStoredAsset
{
    public ParticleEffect(EffectTiming timing, EffectNode anchor, IReadOnlyList<EffectLayer> layers)
    {
        Timing = timing;
        Anchor = anchor;
        Layers = [.. layers];
        DrawOrder = [.. Enumerable.Range(0, Layers.Length).OrderBy(index => Layers[index].Look.IsInFront)];
        Places =
        [
            .. Layers.Select(layer => layer.Emission.On).Concat(Layers.Select(layer => layer.Flight.To).OfType<EffectPlace>()).Distinct(),
        ];
        TargetAnchor = Array.Find(Places, place => place.IsOnTarget).Node;
        foreach (EffectLayer layer in Layers)
        {
            Emission emission = layer.Emission;
            Memory = Math.Max(Memory, Math.Max(emission.Life.Most, layer.Strip.TrailSeconds));
            Memory = emission is { IsLasting: true, Follows: false } ? float.PositiveInfinity : Memory;
            Duration = Math.Max(Duration, emission.IsLasting ? timing.Length : emission.LastBirth + emission.Life.Most);
        }
    }

    public EffectTiming Timing { get; }

    /// <summary>The node of a figure at which it sits.</summary>
    public EffectNode Anchor { get; }

    public EffectLayer[] Layers { get; }

    /// <summary>Seconds until the last particle of one round is gone.</summary>
    public float Duration { get; }

    /// <summary>The node that a target stands for when it is only a point.</summary>
    internal EffectNode TargetAnchor { get; }

    internal int[] DrawOrder { get; }

    internal EffectPlace[] Places { get; }

    /// <summary>How many seconds of its nodes' past positions it needs.</summary>
    internal float Memory { get; }

    public static Asset Read(BinaryReader reader) =>
        new ParticleEffect(reader.ReadStruct<EffectTiming>(), (EffectNode)reader.ReadByte(),
            reader.ReadEach(() => EffectLayer.Read(reader)));

    public void Write(BinaryWriter writer)
    {
        writer.WriteStruct(Timing);
        writer.Write((byte)Anchor);
        writer.WriteEach(Layers, layer => layer.Write(writer));
    }
}

/// <summary>
/// A looping effect starts anew each length until it is stopped, and then fades out;
/// with no time to fade, its particles live on to their end.
/// One that follows keeps turning towards its target.
/// </summary>
public readonly record struct EffectTiming(
    float Length, float FadeOut, bool Loops, bool Follows = false, bool IsOptional = false, bool IsFiller = false);
