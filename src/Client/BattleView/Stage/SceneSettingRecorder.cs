namespace Vexmoor.Client;

/// <summary>The ambient light and the fog of a scene.</summary>
public sealed class SceneSettingConfig
{
    public bool Fog;
    public float FogStartDistance = 20;
    public float FogEndDistance = 100;
    public Color FogColor = Color.White;
    public Color AmbientLight = Color.White;

    /// <summary>The lowest render level goes without the fog.</summary>
    public void ApplyRenderSettings()
    {
        RenderSettings.Fog = Fog && RenderLevelManager.Instance.CurLevel != RenderLevel.Low;
        RenderSettings.FogStart = FogStartDistance;
        RenderSettings.FogEnd = FogEndDistance;
        RenderSettings.FogColor = FogColor;
        RenderSettings.AmbientLight = AmbientLight;
    }
}

/// <summary>Gives a scene its light and fog when it comes up. A <see cref="Scenery"/> needs none: it brings its own.</summary>
public sealed class SceneSettingRecorder : Component
{
    public bool AutoApply = true;
    public List<SceneSettingConfig> Configs = [];

    /// <summary>An index without a setting changes nothing.</summary>
    public void Apply(int index) => Configs.ElementAtOrDefault(index)?.ApplyRenderSettings();

    protected override void OnCreate()
    {
        if (AutoApply)
        {
            Apply(0);
        }
    }
}
