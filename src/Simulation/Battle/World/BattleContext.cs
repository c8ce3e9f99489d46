namespace Vexmoor.Simulation;

/// <summary>
/// The root of one match: players, boards, card pool, random source and clock. Every client runs it alike, so the order of its
/// lists and random draws is part of the rules. A mode derives from it and fills the phases.
/// </summary>
[TypeRegister(typeof(BattleContext), true)]
[BattleMode(BattleMode.Vexmoor)]
public abstract partial class BattleContext
{
    /// <summary>Raised at the end of every frame of the match.</summary>
    public Callbacks<Action> FrameActionCallback;

    public Callbacks<Action> FinishCallback;

    /// <summary>Raised after a board's event was handled.</summary>
    public Callbacks<Action<BattleAreaEventBase>> PostAreaEventCallback;

    public readonly List<BattleModule> Modules = [];
    public readonly BattlePlayerManager PlayerMgr = new();
    public readonly FastRandom Random = new();
    public readonly ChessmanCardPool CardPool = new();
    public readonly List<BattleArea> BattleAreaList = [];

    private readonly Queue<BattleAreaEventBase> _areaEvents = new();
    private uint _freeId;

    protected BattleContext(BattleModeConfigBase? config) =>
        ModeCfgBase = config ?? BattleConfig.Instance.DefaultModeConfig;

    /// <summary>The thread's match, from its initialisation to its tear-down; of several, the one that was stepped last.</summary>
    [field: ThreadStatic]
    public static BattleContext? Current { get; private set; }

    public BattleModeConfigBase ModeCfgBase { get; }

    public BattleCreateInfo CreateInfo { get; private set; }

    public IFrameSynchr FrameSynchr { get; private set; }

    /// <summary>This client's own player, or null. No rule may depend on it.</summary>
    public BattlePlayer? HostPlayer { get; private set; }

    public bool Started { get; private set; }

    public bool WantFinish { get; private set; }

    public bool Finished { get; private set; }

    public BattleMode Mode => field != BattleMode.None ? field : field = BattleModeAttribute.Get(GetType());

    public ulong BattleId => CreateInfo.BattleId;

    public bool IsNetworkMatch => FrameSynchr is NetworkFrameSynchr;

    /// <summary>Hands out a new id, never 0.</summary>
    public uint NextFreeId() => _freeId = BattleCommon.NextId(_freeId);

    /// <summary>The context of the mode; an empty one when the mode has no class.</summary>
    public static BattleContext Create(BattleMode mode, BattleModeConfigBase? config)
    {
        Type[] classes = TypeFactory.GetTypes(typeof(BattleContext))
            .Where(type => type.Assembly == typeof(BattleContext).Assembly && BattleModeAttribute.Get(type) == mode)
            .ToArray();
        return classes switch
        {
            [] => new EmptyBattleContext(config),
            [var only] => (BattleContext)Activator.CreateInstance(only, [config])!,
            _ => throw new InvalidOperationException($"{classes[0].Name} and {classes[1].Name} both serve the mode {mode}."),
        };
    }

    /// <summary>Drops everything pooled, so that no match inherits from another.</summary>
    public static void ClearEnvironment()
    {
        BattleArea.ClearEnvirnment();
        FunctionSeqPool.Clear();
        ObjectPoolManager.Clear();
    }

    public void Initialize(BattleCreateInfo info)
    {
        Current = this;
        CreateInfo = info;
        Random.InitSeed(info.BattleId);
        BaseFrameSynchr synchr = TypeFactory.CreateInstance(info.FrameSynchrType) as BaseFrameSynchr
            ?? throw new ArgumentException("The creation info must name a frame synchroniser.", nameof(info));
        FrameSynchr = synchr;
        synchr.FrameAction = UpdateFrame;
        synchr.Initialize(this);
        InitEnvironment();
        OnInitialize();
        ChangePhase(RoundPhase.RoundStart);
    }

    public void Uninitialize()
    {
        try
        {
            OnUninitialize();
            UninitEnvironment();
        }
        finally
        {
            (FrameSynchr as BaseFrameSynchr)?.Uninitialize();
            ClearEnvironment();
            if (Current == this)
            {
                Current = null;
            }
        }
    }

    /// <summary>Preloads what the mode shows and yields its progress from 0 to 1.</summary>
    public virtual IEnumerator<float> Warmup()
    {
        yield break;
    }

    public virtual void Start()
    {
        if (Started)
        {
            return;
        }

        Started = true;
        Finished = false;
        FrameSynchr?.Start();
        OnStart();
    }

    public virtual void Stop()
    {
        if (!Started)
        {
            return;
        }

        OnStop();
        FrameSynchr?.Stop();
        Started = false;
    }

    /// <summary>Makes the match finish at the end of the frame.</summary>
    public void SendFinishSignal() => WantFinish = true;

    /// <summary>
    /// Steps the match toward the frame as far as the clock allows, the fighting boards first and all the way. A finished match
    /// takes no further step, so it ends in the same state at any pace. Answers the passes over the boards.
    /// </summary>
    public int TryUpdateToFrame(int destFrame)
    {
        Current = this;
        int passes = 0;
        while (!Finished)
        {
            passes += UpdateAreaToFrame(destFrame);
            if (FrameSynchr.CurrentFrame >= destFrame || !FrameSynchr.Step())
            {
                break;
            }
        }

        return passes;
    }

    /// <summary>Advances the fighting boards one frame each in turn: they look at each other and are released together.</summary>
    public int UpdateAreaToFrame(int destFrame)
    {
        for (int passes = 0; ; passes++)
        {
            bool advanced = false;
            for (int i = 0; i < BattleAreaList.Count; i++)
            {
                BattleArea area = BattleAreaList[i];
                if (!area.IsRunning || area.CurrentFrame >= destFrame)
                {
                    continue;
                }

                area.UpdateFrame();
                advanced = true;
            }

            if (!advanced)
            {
                return passes;
            }
        }
    }

    public void RecordBattleAreaEvent(BattleAreaEventBase evt)
    {
        if (evt.Frame == FrameSynchr.CurrentFrame)
        {
            Dispatch(evt);
        }
        else
        {
            _areaEvents.Enqueue(evt);
        }
    }

    public BattleArea AddBattleArea(uint id, uint campId, BattleAreaInitParam initParam)
    {
        var area = new BattleArea();
        BattleAreaList.Add(area);
        area.Initialize(this, id, campId, initParam);
        return area;
    }

    public BattleArea? GetBattleArea(uint id)
    {
        foreach (BattleArea area in BattleAreaList)
        {
            if (area.Id == id)
            {
                return area;
            }
        }

        return null;
    }

    public void RemoveBattleArea(uint id)
    {
        if (GetBattleArea(id) is not { } area)
        {
            return;
        }

        area.Uninitialize();
        BattleAreaList.Remove(area);
    }

    public void ClearBattleAreas()
    {
        BattleAreaList.ForEach(area => area.Uninitialize());
        BattleAreaList.Clear();
    }

    /// <summary>Lets the mode's modules see, and perhaps replace, a card that a star-up has just made.</summary>
    public void ModifyAssembleChessmanData(BattlePlayer player, ref ChessmanCardData card, ref List<ChessmanCardData> consumed)
    {
        foreach (BattleModule module in Modules)
        {
            module.ModifyAssembleChessmanData(player, ref card, ref consumed);
        }
    }

    protected virtual void InitEnvironment()
    {
        CardPool.Initialize(this);
        PlayerMgr.Initialize(this);
        HostPlayer = PlayerMgr.GetPlayerByUserId(CreateInfo.HostPlayerId);
        foreach (BattleModuleRes res in ModeCfgBase.ModuleRes)
        {
            BattleModule module = TypeFactory.CreateInstance(res.Type) as BattleModule
                ?? throw new InvalidDataException($"Mode configuration {ModeCfgBase.Id} lists a module that does not exist.");
            module.Initialize(this, res.Meta);
            Modules.Add(module);
        }
    }

    protected virtual void UninitEnvironment()
    {
        Modules.ForEach(module => module.Uninitialize());
        Modules.Clear();
        ClearBattleAreas();
        CardPool.Uninitialize();
    }

    protected virtual void OnInitialize() => InitBattleAreas();

    protected virtual void OnUninitialize() => UninitBattleAreas();

    protected virtual void InitBattleAreas() { }

    protected virtual void UninitBattleAreas() { }

    protected virtual void OnStart() { }

    protected virtual void OnStop() { }

    protected virtual void UpdateGame() { }

    protected virtual bool CheckFinish() => false;

    protected virtual void ProcessFinish() { }

    protected virtual void UpdateFrame()
    {
        // Strictly in order of arrival: an event that is not due holds back those behind it.
        while (_areaEvents.TryPeek(out BattleAreaEventBase next) && next.Frame <= FrameSynchr.CurrentFrame)
        {
            Dispatch(_areaEvents.Dequeue());
        }

        FrameSynchr.ExecFrameCommand();
        UpdateGame();
        if (!Finished && (CheckFinish() || WantFinish))
        {
            Finished = true;
            ProcessFinish();
            FinishCallback.Invoke();
        }

        FrameActionCallback.Invoke();
    }

    private void Dispatch(BattleAreaEventBase evt)
    {
        evt.Dispatch(this);
        PostAreaEventCallback.Invoke(evt);
        evt.Recycle();
    }
}

/// <summary>A context with its own class of mode configuration.</summary>
public abstract class BattleContext<TCfg>(BattleModeConfigBase config) : BattleContext(config) where TCfg : BattleModeConfigBase
{
    public TCfg ModeCfg => (ModeCfgBase as TCfg)!;
}

/// <summary>The context of no mode: it has no boards and ends only when told to.</summary>
[BattleMode(BattleMode.None)]
public sealed class EmptyBattleContext(BattleModeConfigBase config) : BattleContext<BattleModeConfigBase>(config);
