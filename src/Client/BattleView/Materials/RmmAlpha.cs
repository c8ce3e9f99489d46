/*
 * Works on the renderer's private copy, first reset to the default's values, so the half alpha
 * stays off other models sharing that default.
 */
namespace Vexmoor.Client;

/// <summary>Shows a piece half translucent.</summary>
public sealed class RmmAlpha : RendererMaterialModify
{
    public static RmmAlpha Default { get; } = new();

    public override void Apply(RendererMaterialInfo rmi)
    {
        Material material = rmi.GetDynMat(revert: true);
        material.Shader = ModelMaterials.Translucent.Shader;
        material.Values.SetColor("_MainColor", material.GetColor("_MainColor").WithAlpha(0.5f));
    }
}
