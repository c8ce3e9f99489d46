namespace Vexmoor.Client;

/// <summary>The ambient light, the fog and the lightmaps of a scene.</summary>
public sealed class SceneSettingConfig
{
    public bool Fog;
    public float FogStartDistance = 20;
    public float FogEndDistance = 100;
    public Color FogColor = Color.White;
    public Color AmbientLight = Color.White;
    public List<LightMapInfo> LightMapInfos = [];
    public List<LightmapRendererInfo> LightmapRenderInfos = [];

    /// <summary>Its lightmaps replace the scene's, or with <paramref name="addtive"/> follow them.</summary>
    public void ApplyLightSettings(bool addtive)
    {
        if (!addtive)
        {
            Lightmaps.Current.Clear();
        }

        LightmapRenderInfos.ForEach(info => info.Apply(Lightmaps.Current.Count));
        Lightmaps.Current.AddRange(LightMapInfos);
    }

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
    public void Apply(int index)
    {
        if (Configs.ElementAtOrDefault(index) is { } config)
        {
            config.ApplyLightSettings(addtive: false);
            config.ApplyRenderSettings();
        }
    }

    /// <summary>Makes sure that there is a setting at the index. It does not record the scene's present values.</summary>
    public void Save(int index)
    {
        while (Configs.Count <= index)
        {
            Configs.Add(new SceneSettingConfig());
        }
    }

    protected override void OnCreate()
    {
        if (AutoApply)
        {
            Apply(0);
        }
    }
}
