namespace Vexmoor.Client;

/// <summary>The settings of one of the two extra lights.</summary>
public sealed class LightData
{
    public bool IsShow = true;
    public Color Color = Color.White;
    public Vector3 Pos;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 Rot;

    public float Intensity = 1;
}

/// <summary>Two lights that a screen can add to the scene behind it.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Common/CityLight")]
public sealed class CityLight : PrefabSingleton<CityLight>
{
    public Light[] ListLight = [];

    public static bool IsVisable
    {
        get => HasInstance && Instance.SceneObject.ActiveSelf;
        set
        {
            if (value || HasInstance)
            {
                Instance.SceneObject.SetActive(value);
            }
        }
    }

    /// <summary>Entry i sets light i; a light that is hidden keeps its other settings.</summary>
    public static void Init(IReadOnlyList<LightData?>? lightDatas)
    {
        IsVisable = true;
        foreach ((Light light, LightData? data) in Instance.ListLight.Zip(lightDatas ?? []))
        {
            if (data == null)
            {
                continue;
            }

            light.SceneObject.SetActive(data.IsShow);
            if (data.IsShow)
            {
                light.Transform.LocalPosition = data.Pos;
                light.Transform.LocalEulerAngles = data.Rot;
                light.Color = data.Color;
                light.Intensity = data.Intensity;
            }
        }
    }
}
