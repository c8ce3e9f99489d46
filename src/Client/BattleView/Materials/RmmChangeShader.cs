namespace Vexmoor.Client;

/// <summary>Draws with another shader: the named one, or else the default's with a suffix. An unknown shader changes nothing.</summary>
public sealed class RmmChangeShader : RendererMaterialModify
{
    public string? ShaderName;
    public string? ShaderSuffix;

    public override void Apply(RendererMaterialInfo rmi)
    {
        string? name = !string.IsNullOrEmpty(ShaderName) ? ShaderName
            : !string.IsNullOrEmpty(ShaderSuffix) ? rmi.DefMat.Shader.Name + ShaderSuffix : null;
        if (name != null && Shader.Find(name) is { } shader)
        {
            rmi.GetDynMat(revert: false).Shader = shader;
        }
    }
}
