using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>A figure: a piece, a beast or an avatar in models/recipes.json, or a pet in models/called.json.</summary>
public sealed record FigureFields
{
    /// <summary>Its name in the keys of its model and portrait.</summary>
    public string Id { get; init; } = "";

    /// <summary>Its number among those of its kind, from which the game's keys for it are made: the next free one, and never changed.</summary>
    public int Number { get; init; }

    /// <summary>What the gallery calls it. Players read the name in the battle records.</summary>
    public string Name { get; init; } = "";

    /// <summary>Its races, by their English names. The first decides the bits and sounds of a hit and of its fall.</summary>
    public string[] Race { get; init; } = [];

    /// <summary>The body whose parts, nodes, colours and clips it begins with.</summary>
    public string? Body { get; init; }

    /// <summary>The clips by which it moves; without it those of its body.</summary>
    public string? Set { get; init; }

    /// <summary>The weapons in its right and left hand, as in {"r": "sword"}.</summary>
    public JsonElement Hold { get; init; }

    /// <summary>Own colours under the names that shapes use, as in {"cloth": "plum"}.</summary>
    public JsonElement Colors { get; init; }

    /// <summary>A factor on its size.</summary>
    public float Size { get; init; } = 1;

    /// <summary>A factor on the number of sides of its round shapes.</summary>
    public float Detail { get; init; } = 1;

    /// <summary>Its parts by their names, each a figure-part.</summary>
    public JsonElement Parts { get; init; }

    /// <summary>Places for effects and weapons: a part and the place on it, as in {"e_hand_r": ["hand_r", 0, 0.05, -0.05]}.</summary>
    public JsonElement Nodes { get; init; }

    /// <summary>Refuses fields that nothing reads, and values of the wrong form.</summary>
    public static void Check(FigureRecipe figure)
    {
        try
        {
            RecipeFields.Read<FigureFields>(figure.Recipe);
        }
        catch (FormatException fault)
        {
            throw new RecipeException($"In '{figure.Id}': {fault.Message}", figure.Id);
        }
    }
}

/// <summary>
/// A part of a figure that clips can move. What it leaves out is as in the body's part of that name. A part whose name ends in _l and
/// that has no shapes mirrors the one in _r.
/// </summary>
public sealed record FigurePartFields
{
    /// <summary>The part on which it sits; without it the figure's root.</summary>
    public string? On { get; init; }

    /// <summary>Its place on that part.</summary>
    public Vector3? At { get; init; }

    /// <summary>Its turn there, about the three axes.</summary>
    public Vector3? Rot { get; init; }

    /// <summary>By how many degrees a second it turns for ever, about the three axes.</summary>
    public Vector3? Spin { get; init; }

    /// <summary>Whether its shapes replace those of the body's part; otherwise they are added.</summary>
    public bool Replace { get; init; }

    /// <summary>What it looks like, each a model-shape or a kit-of-shapes.</summary>
    public JsonElement Shapes { get; init; }
}
