using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>An effect: its time, its place and the layers that are seen.</summary>
public sealed record EffectFields
{
    /// <summary>How many seconds it lasts, or one round of it.</summary>
    public float Len { get; init; }

    /// <summary>The seconds in which it fades when it is ended early.</summary>
    public float Out { get; init; } = 0.3f;

    /// <summary>Whether it starts over until it is ended.</summary>
    public bool Loop { get; init; }

    /// <summary>Whether particles with a life of 0 go along with their node.</summary>
    public bool Follow { get; init; }

    /// <summary>0 leaves the whole effect out on a weak machine.</summary>
    public float Weak { get; init; } = 1;

    /// <summary>The node of the figure at which it is, or shot for a bullet.</summary>
    public string At { get; init; } = "foot";

    /// <summary>What it consists of, each a layer or a kit-of-layers.</summary>
    public JsonElement Layers { get; init; }
}

/// <summary>Stands for the layers of a kit, which several effects can use.</summary>
public sealed record LayerKitFields
{
    /// <summary>The kit, from the effects' kits.</summary>
    public string? Use { get; init; }

    /// <summary>A factor on its lengths.</summary>
    public float Size { get; init; } = 1;

    /// <summary>By how many seconds it begins later.</summary>
    public float T { get; init; }

    /// <summary>How far it is moved.</summary>
    public Vector3 At { get; init; }

    /// <summary>The colours for its places a to d.</summary>
    public string[] C { get; init; } = [];

    /// <summary>The node for all its layers, in place of their own.</summary>
    public string? On { get; init; }

    /// <summary>Whether all its particles go along with their node, in place of what its layers say.</summary>
    public bool? Follow { get; init; }

    /// <summary>The share of its particles that a weak machine shows, in place of what its layers say.</summary>
    public float? Weak { get; init; }
}
