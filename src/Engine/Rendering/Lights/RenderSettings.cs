namespace Vexmoor.Engine;

/// <summary>The light and the air of the whole scene, for shaders that include "Lights.glsl".</summary>
public static class RenderSettings
{
    public static Color AmbientLight { get; set; } = new(0.55f, 0.52f, 0.62f, 1);

    public static bool Fog { get; set; }

    public static Color FogColor { get; set; } = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>The distance from the eye at which the fog begins.</summary>
    public static float FogStart { get; set; } = 20;

    /// <summary>The distance at which nothing but fog is seen.</summary>
    public static float FogEnd { get; set; } = 100;
}
