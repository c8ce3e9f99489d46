using System.Collections;

namespace Vexmoor.Client;

/// <summary>Loads what the player sees and hears first in the hall, while the login's bar runs.</summary>
internal static class HallWarmup
{
    private const string TownPreference = "Town";

    /// <summary>The login does not know the player yet, but mostly the one of the last start comes back.</summary>
    public static void NoteTown(string name) => Preferences.SetString(TownPreference, name);

    /// <summary>The town stays hidden until the main page shows it.</summary>
    public static IEnumerator Run()
    {
        AudioManager.Instance.Warmup("Sound/UI");
        yield return null;

        UIHallMain.PreLoadRes();
        yield return null;

        MainCityManager city = MainCityManager.Instance;
        bool isAnswered = false;
        city.IsCovered = true;
        city.SetSceneSync(TownOfLastStart(), _ => isAnswered = true, LoadSceneType.CityBackModel);
        yield return Wait.Until(() => isAnswered);

        CityMain.Instance?.SceneObject.GetComponentsInChildren<Drawable>(includeInactive: true).ForEach(drawable => drawable.Prepare());
    }

    private static string TownOfLastStart() =>
        Preferences.GetString(TownPreference) is { Length: > 0 } name && EngineResLoader.Exists<Template>(BoardScenes.Folder + name)
            ? name
            : MainCityManager.DefaultSceneName;
}
