namespace Vexmoor.Client;

/// <summary>
/// Swallows clicks and the back key for as long as anybody holds a key. A key without a time-out that nobody removes locks the game.
/// </summary>
[ResourceConfig("UI/Prefabs/Common/UIScreenLock", true)]
[AutoCreateSingleton]
public sealed class UIScreenLock : UIMenu<UIScreenLock>, ILateUpdate
{
    public SceneObject? ObjLoading;

    private readonly HashSet<object> _lockKeyTable = [];
    private readonly Dictionary<object, double> _timeOutKeyTable = [];

    /// <summary><paramref name="timeOut"/> is in real seconds. The latest call decides whether the loading indicator shows.</summary>
    public static void Add(object? key, float timeOut = 0, bool bShow = true)
    {
        if (key != null)
        {
            ShowWith(window => window.Hold(key, timeOut, bShow));
        }
    }

    public static void Remove(object? key)
    {
        if (key == null || Existing is not { } window)
        {
            return;
        }

        window._lockKeyTable.Remove(key);
        window._timeOutKeyTable.Remove(key);
        window.CloseWhenFree();
    }

    /// <summary>Whether the key is held without a time-out.</summary>
    public static bool Check(object? key) => key != null && Existing?._lockKeyTable.Contains(key) == true;

    public static void Reset() => DestroyInstance();

    public void LateUpdate()
    {
        foreach ((object key, double deadline) in _timeOutKeyTable)
        {
            if (deadline <= Time.Real && _timeOutKeyTable.Remove(key))
            {
                CloseWhenFree();
            }
        }
    }

    private void Hold(object key, float timeOut, bool showsLoading)
    {
        ObjLoading?.SetActive(showsLoading);
        if (timeOut > 0)
        {
            _timeOutKeyTable[key] = Time.Real + timeOut;
        }
        else
        {
            _lockKeyTable.Add(key);
        }
    }

    private void CloseWhenFree()
    {
        if (_lockKeyTable.Count == 0 && _timeOutKeyTable.Count == 0)
        {
            Close();
        }
    }
}
