namespace Vexmoor.Engine;

/// <summary>The settings that decide how expensive a frame is. Those who draw read them; the game's quality levels write them.</summary>
public static class Quality
{
    public const int PresetCount = 10;

    private const int GradeCount = 5;

    /// <summary>Presets 0 to 4 go from the weakest to the finest; 5 to 9 are the same five grades for busy scenes.</summary>
    public static int Preset { get; set => field = Math.Clamp(value, 0, PresetCount - 1); } = 3;

    /// <summary>0 and 1: weak machines; 2: middle; 3: high; 4: everything.</summary>
    public static int Grade => Preset % GradeCount;

    public static bool IsWeak => Grade <= 1;

    /// <summary>Shaders that declare the keyword LOW_DETAIL get it while this is below 200.</summary>
    public static int MaximumShaderDetail { get; set; } = 200;

    /// <summary>Samples a pixel of the screen. The software renderer cannot afford more than one below the finest grade.</summary>
    public static int Samples => Grade >= (Graphics.IsSoftware ? 4 : 2) ? 4 : 1;
}
