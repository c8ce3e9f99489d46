namespace Vexmoor.Client;

/// <summary>The shaders of pieces on cards, while translucent and on the board, with exceptions for single models.</summary>
public sealed class ChessmanShaderConfig
{
    public string DefaultUIShaderName = ModelMaterials.ShaderName + "_alpha_UI";
    public string DefaultAlphaShaderName = ModelMaterials.ShaderName + "_alpha";
    public string DefaultSceneShaderName = ModelMaterials.ShaderName;
    public List<SpecialChessmanShader> SpecialChessShaders = [];
}

/// <summary>The shaders of some models.</summary>
public sealed class SpecialChessmanShader
{
    public string UIShaderName = ModelMaterials.ShaderName + "_alpha_UI";
    public string AlphaShaderName = ModelMaterials.ShaderName + "_alpha";
    public string SceneShaderName = ModelMaterials.ShaderName;
    public List<uint> Models = [];
}
