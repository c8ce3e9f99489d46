using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vexmoor.Engine;

/// <summary>One sound: its rules and one or more takes, of which each playback chooses one.</summary>
public sealed class AudioClip(SoundRules rules, params Recording[] takes) : Asset, IStoredAsset
{
    private int _lastTake;
    private int _plays;

    public SoundRules Rules => rules;

    /// <summary>Seconds of the longest take.</summary>
    public float Length { get; } = takes.Max(take => (float)take.Frames / take.Rate);

    internal double LastStart { get; set; } = double.MinValue;

    internal double StoppedAtFrame { get; set; }

    public static Asset Read(BinaryReader reader)
    {
        SoundRules stored = JsonSerializer.Deserialize(reader.ReadString(), SoundJson.Default.SoundRules)!;
        return new AudioClip(stored, reader.ReadEach(() => Recording.Read(reader)));
    }

    /// <summary>Writes what comes before the takes.</summary>
    public static void WriteHead(BinaryWriter writer, SoundRules rules, int takeCount)
    {
        writer.Write(JsonSerializer.Serialize(rules, SoundJson.Default.SoundRules));
        writer.Write(takeCount);
    }

    /// <summary>Decodes in the background now, so that the first playback finds all of it ready.</summary>
    public Task Preload() => Task.WhenAll(takes.Select(take => take.Decode()));

    /// <summary>At random, but never the same twice running.</summary>
    internal Recording NextTake() => takes[_lastTake = (_lastTake + EngineRandom.Range(1, takes.Length)) % takes.Length];

    internal double NextEntry() => rules.Resumes ? StoppedAtFrame : rules.Entries[_plays++ % rules.Entries.Length];
}

[JsonSerializable(typeof(SoundRules))]
internal sealed partial class SoundJson : JsonSerializerContext;
