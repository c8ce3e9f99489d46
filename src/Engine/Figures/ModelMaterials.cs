namespace Vexmoor.Engine;

/// <summary>The materials that models share. Each of their shaders has the tint "_MainColor" and the added light "_Emission".</summary>
public static class ModelMaterials
{
    public const string ShaderName = "Character/Character_Fresnel_emission";

    public static Material Solid => field.IfAlive() ?? (field = new Material(ShaderName));

    /// <summary>For figures, whose triangles are so small that in low detail their vertices do the work of the pixels.</summary>
    internal static Material Figure => field.IfAlive() ?? (field = new Material(ShaderName).WithKeyword("FIGURE"));

    public static Material Translucent => field.IfAlive() ?? (field = new Material(ShaderName + "_alpha"));

    /// <summary>Drawn after what stands on it, which hides much of it.</summary>
    public static Material Floor =>
        field.IfAlive() ?? (field = new Material(ShaderName) { RenderQueue = RenderQueues.Solid + 25 }.WithKeyword("FLOOR"));

    public static Material Outline =>
        field.IfAlive() ?? (field = new Material(ShaderName) { RenderQueue = RenderQueues.Solid + 50 }.WithKeyword("OUTLINE").WithKeyword("FIGURE"));

    /// <summary>Lays down the depth of a translucent model, so that only its nearest surface shows.</summary>
    internal static Material Depth => field.IfAlive() ?? (field = new Material("Hidden/ModelDepth")
    {
        RenderQueue = RenderQueues.Transparent,
        State = RenderState.Solid with { ColorWrite = false, DepthBias = 1 },
    });

    internal static Material ShadowCaster => field.IfAlive() ?? (field = new Material("Hidden/ModelDepth")
    {
        State = RenderState.Solid with { ColorWrite = false, DepthBias = 2 },
    });
}
