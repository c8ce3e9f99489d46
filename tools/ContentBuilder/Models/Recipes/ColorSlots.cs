using System.Collections.Immutable;
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Colour names that stand for other names, so that one shape is blue on one figure and red on the next.</summary>
public sealed class ColorSlots
{
    private const int MostSteps = 8;
    private static readonly string[] Places = ["a", "b", "c", "d"];
    private readonly ImmutableDictionary<string, string> _slots;

    private ColorSlots(ImmutableDictionary<string, string> slots) => _slots = slots;

    public static ColorSlots Default { get; } =
        new(ImmutableDictionary<string, string>.Empty.Add("a", "cloth").Add("b", "trim").Add("c", "trim"));

    public ColorSlots With(JsonElement colors) =>
        new(_slots.SetItems(colors.Fields().Select(field => KeyValuePair.Create(field.Name, field.Value.GetString()!))));

    /// <summary>The same for colours that a person writes: one that neither these slots nor the shapes name is misspelt.</summary>
    public ColorSlots With(JsonElement colors, IEnumerable<string> namedByShapes)
    {
        string[] known = [.. Places, .. _slots.Keys, .. _slots.Values, .. namedByShapes];
        return colors.Fields().Select(field => field.Name).Except(known).FirstOrDefault() is { } unknown
            ? throw new RecipeException(
                $"No shape here has the colour '{unknown}'. Did you mean '{Spelling.Nearest(unknown, known)}'?", unknown)
            : With(colors);
    }

    /// <summary>The slots inside a kit whose places a to d are filled with <paramref name="names"/>.</summary>
    public ColorSlots ForKit(JsonElement names) =>
        new(_slots.SetItems(names.Items().Zip(Places, (name, place) => KeyValuePair.Create(place, Resolve(name.GetString()!)))));

    public string Resolve(string name)
    {
        for (int step = 0; step < MostSteps && _slots.TryGetValue(name, out string? next) && next != name; step++)
        {
            name = next;
        }

        return name;
    }
}
