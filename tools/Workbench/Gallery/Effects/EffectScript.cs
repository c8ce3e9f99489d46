/*
 * Describes which effects start when and between which figures, for EffectShow to play. Of reads a
 * skill with its steps from the content's sources, or wraps any other name in a script of one
 * step. The recipes come from the built content instead, so both must be present.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vexmoor.Workbench;

/// <summary>Who plays which effects when: a skill as it was designed, or a single effect.</summary>
public sealed record EffectScript([property: JsonPropertyName("by")] string Caster, EffectStep[] Steps)
{
    private const float LoopSeconds = 1.6f, FlightSeconds = 0.6f;

    /// <summary>
    /// Read once and kept. JsonElement is a struct, so an Undefined kind, its default, marks it as
    /// not yet read.
    /// </summary>
    private static JsonElement Book =>
        field.ValueKind == JsonValueKind.Undefined ? field = ContentSources.ReadJson("effects/effects.json") : field;

    public static IEnumerable<string> SkillNames => Book.GetProperty("skills").EnumerateObject().Select(skill => skill.Name);

    public static IEnumerable<string> EffectNames => Book.GetProperty("effects").EnumerateObject().Select(effect => effect.Name);

    /// <summary>
    /// The latest end of a step, each counted for at most 1.6 s: a start of 0.5 with a flight of
    /// 0.6 ends at 1.2. Max throws if there are no steps.
    /// </summary>
    public float Seconds =>
        Steps.Max(step => step.Start + Math.Min(LoopSeconds, step.Flight > 0 ? step.Flight + 0.1f : step.Recipe.Duration));

    public static EffectScript Of(string name)
    {
        if (Book.GetProperty("skills").TryGetProperty(name, out JsonElement skill))
        {
            return skill.Deserialize<EffectScript>(JsonSerializerOptions.Web)!;
        }

        var step = new EffectStep(0, name);
        // A shot needs a flight, or EffectShow would leave it at the caster.
        return new EffectScript("acorn",
            [step.Recipe.Anchor == EffectNode.Shot ? step with { Flight = FlightSeconds, Arch = 0.3f } : step]);
    }
}

/// <summary>One effect of a script. Its figures are "a", the caster, "b", the target, and "m0" to "m2".</summary>
public sealed record EffectStep(
    [property: JsonPropertyName("t")] float Start,
    [property: JsonPropertyName("id")] string Effect,
    [property: JsonPropertyName("a")] string At = "a",
    [property: JsonPropertyName("b")] string? Other = null,
    [property: JsonPropertyName("dur")] float Flight = 0,
    float Arch = 0,
    string From = "e_w_01",
    string To = "e_spine",
    float Size = 1,
    float Stop = float.MaxValue)
{
    [JsonIgnore]
    public ParticleEffect Recipe => Assets.Load<ParticleEffect>(Effect) ?? throw new UsageException("Build the content: ./build content");
}
