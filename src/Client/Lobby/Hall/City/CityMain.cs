namespace Vexmoor.Client;

/// <summary>The root of the town that is loaded. It finds the town's layers by their objects' names.</summary>
public sealed class CityMain : Component
{
    private const string RootName = "CityMain";

    private readonly Dictionary<string, CityBackManager> _layers = [];

    /// <summary>None while no town is loaded.</summary>
    public static CityMain? Instance { get; private set; }

    /// <summary>A hidden town is neither drawn nor moved. Setting it does nothing while there is none.</summary>
    public static bool IsVisable
    {
        get => Instance is { SceneObject.ActiveSelf: true };
        set => Instance?.SceneObject.SetActive(value);
    }

    /// <summary>The layer with the player's avatar.</summary>
    public static CityBackModel? BackModel => GetCityBackManager(nameof(CityBackModel)) as CityBackModel;

    /// <summary>False when no scene has the root object.</summary>
    public static bool CreateCityMain() =>
        Instance != null || (SceneObject.Find(RootName) is { IsDestroying: false } root && root.GetOrAddComponent<CityMain>() != null);

    public static CityBackManager? GetCityBackManager(string name) => CreateCityMain() ? Instance?.GetCityBackManagerByName(name) : null;

    /// <summary>Puts the layers back at once, except those that are on their way somewhere.</summary>
    public static void OnResetAllPostion()
    {
        foreach (CityBackManager layer in Instance?._layers.Values.Where(layer => !layer.IsMoving) ?? [])
        {
            layer.ResetPostion();
        }
    }

    public CityBackManager? GetCityBackManagerByName(string name) => _layers.GetValueOrDefault(name).IfAlive();

    protected override void OnCreate()
    {
        Instance = this;
        foreach (CityBackManager layer in SceneObject.GetComponentsInChildren<CityBackManager>(includeInactive: true))
        {
            _layers[layer.Name] = layer;
        }
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }
}
