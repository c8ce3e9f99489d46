using System.Collections;

namespace Vexmoor.Client;

/// <summary>What a backdrop scene must hold before it counts as loaded.</summary>
public enum LoadSceneType
{
    None,

    /// <summary>A town, with the object "CityMain".</summary>
    CityBackModel,

    /// <summary>A stand for one piece, with the object "ModelRoot".</summary>
    CityPicModel,
}

/// <summary>The only owner of the scene behind the lobby's screens. It answers every request exactly once.</summary>
[AutoCreateSingleton]
public sealed class MainCityManager : Singleton<MainCityManager>
{
    public const string DefaultSceneName = "Scene_3_0_Hall";

    /// <summary>The ending of the names of towns. Without it, the name is that of the board's surroundings in a match.</summary>
    public const string HallSuffix = "_Hall";

    private const double RootWaitSeconds = 3;

    private Routine? _routine;
    private Action<bool>? _answer;
    private Scene? _scene;
    private string _name = "";

    public bool IsLoading => _routine is { IsRunning: true };

    /// <summary>
    /// While a page covers the scene it is not drawn, nor is one whose load ends meanwhile. It stays until the page has faded in.
    /// A piece's stand is unloaded then.
    /// </summary>
    public bool IsCovered
    {
        get;
        set
        {
            field = value;
            Scheduler.Instance.RemoveTask(LeaveScene);
            if (value)
            {
                Scheduler.Instance.AddSingleTask(LeaveScene, Theme.Motion("screenIn").Seconds);
            }
            else
            {
                ShowUnlessCovered();
            }
        }
    }

    /// <summary>The scene that stands or is being set up; empty for none.</summary>
    public string CurrentSence => _scene is { IsLoaded: true } ? _name : "";

    /// <summary>
    /// <paramref name="action"/> hears true when the scene stands. It hears false when another load is running (at once), when the
    /// scene is missing or lacks its root, and when <see cref="UnloadSence"/> cancels the load.
    /// </summary>
    public void SetSceneSync(string destSceneName, Action<bool>? action, LoadSceneType type)
    {
        if (IsLoading || destSceneName == "")
        {
            action?.Invoke(false);
            return;
        }

        if (CurrentSence != destSceneName)
        {
            _answer = action;
            Scheduler.Instance.StartCoroutine(Load(destSceneName, type), ref _routine);
            return;
        }

        ShowUnlessCovered();
        action?.Invoke(true);
    }

    public void UnloadSence(Action? actionUnload = null)
    {
        _routine?.Stop();
        TakeDown();
        Answer(false);
        actionUnload?.Invoke();
    }

    private static bool SetUpRoot(LoadSceneType type) => type switch
    {
        LoadSceneType.CityBackModel => CityMain.CreateCityMain(),
        LoadSceneType.CityPicModel => CityPicModel.CreateModelRoot(),
        _ => true,
    };

    private IEnumerator Load(string name, LoadSceneType type)
    {
        // The old scene goes in the same frame, so nothing is ever drawn without one.
        Scene? loaded = EngineResLoader.LoadScene(BoardScenes.Folder + name, SceneMode.Additive);
        if (loaded != null)
        {
            TakeDown();
            _scene = loaded;
            _name = name;
        }

        double giveUpTime = Time.Real + RootWaitSeconds;
        bool stands = loaded != null && SetUpRoot(type);
        do
        {
            yield return null;
            stands = stands || (loaded != null && SetUpRoot(type));
        }
        while (!stands && loaded != null && Time.Real < giveUpTime);

        if (stands)
        {
            ShowUnlessCovered();
        }
        else if (loaded != null)
        {
            Log.Error($"The scene '{name}' lacks the root object of a {type}.");
            TakeDown();
        }

        // Whoever is answered may ask for the next scene at once.
        _routine = null;
        Answer(stands);
    }

    private void LeaveScene()
    {
        ShowUnlessCovered();
        if (CityPicModel.Instance != null && !IsLoading)
        {
            UnloadSence();
        }
    }

    private void ShowUnlessCovered()
    {
        CityMain.IsVisable = !IsCovered;
        CityModelCamera.IsVisable = !IsCovered;
    }

    private void TakeDown()
    {
        if (_scene is { IsLoaded: true })
        {
            Guarded.Call(_scene.Unload);
            EngineResLoader.UnloadAsset(BoardScenes.Folder + _name);
        }

        _scene = null;
    }

    private void Answer(bool stands)
    {
        Action<bool>? answer = _answer;
        _answer = null;
        answer?.Invoke(stands);
    }
}
