namespace Vexmoor.Client;

/// <summary>Chooses the shaders' level of detail for the render level.</summary>
public sealed class RenderLevelObject_ShaderLOD : RenderLevelObject
{
    private const int LowDetail = 100, FullDetail = 200;

    protected override void OnRenderLevelChanged()
    {
        if (CurLevel != RenderLevel.Unknown)
        {
            Quality.MaximumShaderDetail = CurLevel == RenderLevel.Low ? LowDetail : FullDetail;
        }
    }
}
