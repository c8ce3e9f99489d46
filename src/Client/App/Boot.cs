namespace Vexmoor.Client;

/// <summary>The entry object. It brings up the managers and holds the state machine that decides what the client is doing.</summary>
public sealed class Boot : MonoSingleton<Boot>
{
    public Fsm Fsm { get; private set; } = null!;

    /// <summary>The real time of the last return from the background.</summary>
    public double LastResumeTime { get; private set; }

    /// <summary>Starts the client, in no state yet. It lives until <see cref="GameServices.Stop"/>; a second call does nothing.</summary>
    public static void Launch()
    {
        if (!GameServices.IsStarted)
        {
            ResManager.RemoveResourceIfOutOfDate();
            ResManager.UseChangedAssets();
        }

        GameServices.Start();
        SceneObject.Find(GameServices.RootName)!.GetOrAddComponent<Boot>();
    }

    /// <summary>Starts the client as a player gets it: the splash, then the login.</summary>
    public static void StartGame()
    {
        Launch();
        Instance.Fsm.EnterState(InitState.Name);
    }

    public override void Initialize()
    {
        Fsm = Fsm.CreateSingleton<GameStateAttribute>();
        LastResumeTime = Time.Real;
        Screen.KeepAwake = false;
        BattleServices.Clock = new GameClock();
        RenderLevelManager.CreateInstance();
        GameSettings.Instance.ApplySettings();
        PlatformBridge.CreateInstance();
        PayManager.CreateInstance();
        ServerLocalizationManager.CreateInstance().Server = new HallTextServer();
        GlobalConfig.Instance.UpdateRoleVoiceNameAppend();
        Application.PauseChanged += OnPauseChanged;
        GameServices.Stopping += Fsm.LeaveCurrentState;
    }

    public override void Uninitialize()
    {
        Application.PauseChanged -= OnPauseChanged;
        GameServices.Stopping -= Fsm.LeaveCurrentState;
        RenderLevelManager.DestroyInstance();
        BattleServices.Clock = new ManualClock();
    }

    private void OnPauseChanged(bool isPaused)
    {
        if (isPaused)
        {
            DebugLogger.Flush();
            return;
        }

        LastResumeTime = Time.Real;
        DebugLogger.RefreshNormalLogState();
        GameSettings.Instance.ApplySettings();
    }
}
