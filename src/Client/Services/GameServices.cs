namespace Vexmoor.Client;

/// <summary>Starts and stops what every screen and match leans on. The game, the gallery and the tests all go through here.</summary>
public static class GameServices
{
    /// <summary>The name of the persistent object under which the managers live.</summary>
    public const string RootName = "Boot";

    private static SceneObject? _root;
    private static LogType _filterBefore;

    /// <summary>Raised before anything is stopped.</summary>
    public static event Action? Stopping;

    public static bool IsStarted => _root != null;

    /// <summary>Does nothing when they run already. It takes an existing entry object as its root, or makes one.</summary>
    public static void Start()
    {
        if (IsStarted)
        {
            return;
        }

        ContentTypes.Add(typeof(GameServices).Assembly);
        _root = SceneObject.Find(RootName) ?? new SceneObject(RootName);
        _root.MoveToScene(Scene.Persistent);
        _filterBefore = Log.Filter;
        DebugLogger.RefreshNormalLogState();
        AppUtil.PlayDevice();
        DataRecordFiles.Use();
        BattleServices.Texts = new BattleTexts();
        Localization.CfgLanguages = GlobalConfig.Instance.GetChannelConfig().SupportLanguages;

        ABLoader.CreateInstance().Reload();
        Singletons.Created(EngineResLoader.UnloadAll);
        InputListenerManager.CreateInstance();
        EngineResLoader.CreateInstance();
        LogHandler.CreateInstance();
        Localization.CreateInstance();
        AudioManager.CreateInstance();
        UISounds.ListenToControls();
        GameObjectPoolMgr.CreateInstance();
        UISystem.CreateInstance();
        Scheduler.CreateInstance();
        UIAtlasManager.CreateInstance();
        CfgDataMgr.CreateInstance();
    }

    /// <summary>Destroys the scenes, then every singleton, newest first, and closes every file. <see cref="Start"/> may follow.</summary>
    public static void Stop()
    {
        if (_root is not { } root)
        {
            return;
        }

        Guarded.Call(Stopping);
        _root = null;

        // What the managers serve goes first, so that its last hooks still find them.
        Scene.UnloadAllButPersistent();
        PrefabSingletonRoot.DestroyNewestFirst();
        AutoDestroyManager.ClearAll();
        GameObjectPoolMgr.ClearAll();
        Singletons.DestroyAll();
        root.DestroyNow();
        Scene.UnloadAllButPersistent();
        Singletons.DestroyAll();
        DebugLogger.Flush();
        Log.Filter = _filterBefore;
    }
}
