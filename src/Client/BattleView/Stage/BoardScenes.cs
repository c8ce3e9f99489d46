using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// Loads the surroundings of the watched board in the background. All changes of scene, of all matches, pass here in turn.
/// </summary>
public static class BoardScenes
{
    public const string Folder = "Scene/EngineScene/";
    public const string DefaultName = "Scene_2_0";

    private static Scene? _scene;
    private static string? _wanted;
    private static Routine? _routine;

    /// <summary>None while no scene stands.</summary>
    public static string? Current { get; private set; }

    public static bool IsLoading => _routine is { IsRunning: true };

    public static string NameOf(uint boardSkinId) =>
        CfgDataMgr.Instance.GetItemBaseData(boardSkinId) is { Type: ITEMTYPE.SCENE, Model: { Length: > 0 } name } ? name : DefaultName;

    /// <summary>A wish that comes during a load is served after it. Null asks for no scene.</summary>
    public static void Show(string? name)
    {
        _wanted = name;
        if (!IsLoading)
        {
            Scheduler.Instance.StartCoroutine(Change(), ref _routine);
        }
    }

    /// <summary>Takes the scene away at once; one that is still loading goes when it arrives.</summary>
    public static void Unload()
    {
        _wanted = null;
        TakeDown();
    }

    private static void TakeDown()
    {
        _scene?.Unload();
        _scene = null;
        Current = null;
    }

    // The old scene stands until the new one is there. Assets stay loaded for the match: a player looks at many boards in turn.
    private static IEnumerator Change()
    {
        while (Current != _wanted)
        {
            if (_wanted is not { } name)
            {
                TakeDown();
                yield break;
            }

            Scene? loaded = null;
            yield return EngineResLoader.LoadSceneAsync(Folder + name, SceneMode.Additive, scene => loaded = scene, allowActivation: true);
            TakeDown();
            if (loaded != null)
            {
                _scene = loaded;
                Current = name;
            }
            else if (_wanted == name)
            {
                _wanted = null;
            }
        }
    }
}
