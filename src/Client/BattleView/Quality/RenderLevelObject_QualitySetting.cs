namespace Vexmoor.Client;

/// <summary>Chooses the engine's preset for the render level.</summary>
public sealed class RenderLevelObject_QualitySetting : IRenderLevelObject
{
    private RenderLevel _level = RenderLevel.Unknown;
    private int _bias;

    public void SetRenderLevel(RenderLevel level)
    {
        _level = level;
        Quality.Preset = _bias + (level == RenderLevel.Unknown ? 0 : (int)level + 1);
    }

    /// <summary>The bias is added to the preset's number; a match has presets of its own.</summary>
    public void SetSettingBias(int bias)
    {
        _bias = bias;
        SetRenderLevel(_level);
    }
}
