namespace Vexmoor.Client;

/// <summary>Lights the scene behind its screen while that is shown.</summary>
public sealed class UICityLight : Component
{
    public List<LightData> LightDatas = [];

    protected override void OnEnable() => CityLight.Init(LightDatas);

    protected override void OnDisable() => CityLight.IsVisable = false;
}
