namespace Vexmoor.Client;

/// <summary>Chooses the engine's preset for the render level.</summary>
public sealed class RenderLevelObject_QualitySetting : RenderLevelObject
{
    private int _bias;

    /// <summary>The bias is added to the preset's number; a match has presets of its own.</summary>
    public void SetSettingBias(int bias)
    {
        _bias = bias;
        OnRenderLevelChanged();
    }

    protected override void OnRenderLevelChanged() => Quality.Preset = _bias + (CurLevel == RenderLevel.Unknown ? 0 : (int)CurLevel + 1);
}
