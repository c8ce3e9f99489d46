namespace Vexmoor.Client;

/// <summary>Shows a piece translucent, swelling and fading once a second.</summary>
public sealed class RmmAlphaByTime : RendererMaterialModify
{
    private const string ShaderName = ModelMaterials.ShaderName + "_alpha_by_time";

    public static RmmAlphaByTime Default { get; } = new();

    public override void Apply(RendererMaterialInfo rmi)
    {
        RmmAlpha.Default.Apply(rmi);
        if (Shader.Find(ShaderName) is { } shader)
        {
            rmi.CurMat.Shader = shader;
        }
    }
}
