namespace Vexmoor.Client;

/// <summary>Shows a piece between the elements of a panel, with the finer shader at the highest render level.</summary>
public sealed class RmmUI : RendererMaterialModify
{
    public static RmmUI Default { get; } = new();

    public override void Apply(RendererMaterialInfo rmi)
    {
        string name = rmi.DefMat.Shader.Name;
        bool isPlain = RenderLevelManager.Instance.CurLevel < RenderLevel.VeryHigh || name.Contains("_normal", StringComparison.Ordinal);
        if (Shader.Find(name + (isPlain ? "_alpha_UI" : "_normal_alpha_UI")) is { } shader)
        {
            rmi.GetDynMat(revert: true).Shader = shader;
        }
    }
}
