namespace Vexmoor.Engine;

/// <summary>
/// What of figures and scenery is drawn. Below a <see cref="Quality.MaximumShaderDetail"/> of 200 light is worked out by vertex.
/// </summary>
public sealed record StageQuality
{
    public const int MostLamps = 20;

    private static readonly StageQuality Weak = new() { ShadowMapSize = 0, Lamps = 8, Bloom = false, PropOutlines = false, FarMeshes = true };

    private static readonly StageQuality[] ByGrade =
    [
        Weak with { FigureOutlines = false, Glows = false, Lamps = 6 },
        Weak,
        new() { ShadowMapSize = 1024, ShadowTaps = 4, Bloom = false },
        new() { ShadowMapSize = 2048, ShadowTaps = 8 },
        new(),
    ];

    /// <summary>Used in place of what <see cref="Quality.Grade"/> asks for.</summary>
    public static StageQuality? Override { get; set; }

    public static StageQuality Current => Override ?? ByGrade[Quality.Grade];

    /// <summary>With 0 there is no shadow map, and figures stand on soft discs.</summary>
    public int ShadowMapSize { get; init; } = 4096;

    /// <summary>Without shadows that move, what stands still is drawn once. The lights of effects then shine only on what moves.</summary>
    public bool KeepsBackdrop => ShadowMapSize == 0;

    public int ShadowTaps { get; init; } = 12;

    public int Lamps { get; init; } = MostLamps;

    public bool FigureOutlines { get; init; } = true;

    /// <summary>Whether figures that stand small are drawn from meshes with fewer sides.</summary>
    public bool FarMeshes { get; init; }

    public bool PropOutlines { get; init; } = true;

    public bool Fog { get; init; } = true;

    public bool Glows { get; init; } = true;

    public bool Water { get; init; } = true;

    public bool Sky { get; init; } = true;

    public bool Vignette { get; init; } = true;

    public bool Bloom { get; init; } = true;
}
