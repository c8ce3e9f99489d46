namespace Vexmoor.Client;

/// <summary>The scene object that owns the running match: it drives the simulation and holds everything that shows it.</summary>
public sealed class BattleWorld : MonoSingleton<BattleWorld>
{
    private BattleSession? _session;

    public Transform Root => Transform;

    /// <summary>Holds the match's objects that stand on no board.</summary>
    public Transform DynRoot { get; private set; } = null!;

    public bool IsLoaded => _session is { IsLoaded: true };

    public BattleContext? Context => BattleStuff.BattleContext;

    public BattleStage? Stage => BattleStuff.BattleStage;

    /// <summary>
    /// Loads as far as the caller advances it and yields the progress from 0 to 1. A failure is logged and leaves it not loaded.
    /// </summary>
    public IEnumerator<float> Load(BattleCreateInfo info)
    {
        Guarded.Call(Create, info);
        return _session?.Load(OnContextReady, OnWarmedUp) ?? Enumerable.Empty<float>().GetEnumerator();
    }

    public void StartGame() => _session?.StartGame();

    public void StopGame() => _session?.StopGame();

    /// <summary>Whether the match is so far behind its stream that it should catch up, or go on doing so.</summary>
    public bool NeedsSpeedUp(bool isSpeedingUp) => _session?.NeedsSpeedUp(isSpeedingUp) == true;

    public void UpdateLogic() => _session?.UpdateLogic(BattleStuff.IsSpeedUpMode);

    public void UpdatePresentation()
    {
        if (Context == null || BattleStuff.IsSpeedUpMode)
        {
            return;
        }

        BattleStuff.RefreshTimeInfo();
        Stage?.UpdatePresentation();
    }

    /// <summary>A step that fails is logged, and the rest still runs.</summary>
    public void Unload()
    {
        Guarded.Call(() => BattleStuff.LockPlayer = null);
        _session?.Unload();
        Guarded.Call(() => Stage?.Uninitalize());
        Guarded.Call(BattleStuff.Reset);
        ScenePrefabsArea.DestroyInstance();
        UIBattleHelper.ForgetCommands();
        _session = null;
        Presenter.Current = NullPresenter.Instance;
    }

    public override void Initialize() => DynRoot = new SceneObject("DynRoot", Root).Transform;

    private void Create(BattleCreateInfo info)
    {
        BattleStuff.Init(info);
        Presenter.Current = new BattlePresenter();
        BattleStuff.BattleStage = BattleStage.Create(info.Mode);
        _session = new BattleSession(info);
    }

    private void OnContextReady()
    {
        BattleContext context = Context!;
        BattleState.Instance.Follow(context);
        if (GlobalConfig.Instance.AndroidMemoryConfig is { Enable: true } memory)
        {
            SceneObject.GetOrAddComponent<IntellMemoryUnLoader>().Follow(context, memory);
        }

        Stage!.Initalize(context);
        BattleCamera.IsRendering = false;
        BattleStuff.Init(context);
    }

    private void OnWarmedUp()
    {
        ScenePrefabsArea.CreateInstance(Root);
        BattleState.Screens?.InitializeBattle();
    }
}
