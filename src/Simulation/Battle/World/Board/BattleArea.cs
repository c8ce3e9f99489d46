namespace Vexmoor.Simulation;

/// <summary>
/// One player's board: a small world with its own frames, random source and entities. It advances only during a fight, then ahead
/// of the match, and tells the match what happened through frame-stamped events.
/// </summary>
public sealed partial class BattleArea
{
    /// <summary>Raised with the old and the new state, after the new one was entered.</summary>
    public Callbacks<Action<BattleAreaState, BattleAreaState>> StateChangeCallback;

    /// <summary>Raised when a new unit's entity is complete.</summary>
    public Callbacks<Action<ComUnit>> UnitAddCallback;

    public Callbacks<Action<ComUnit, Entity>> UnitDeathCallback;
    public Callbacks<UnitBeAttackCallbackFunc> UnitBeAttackCallback;
    public Callbacks<UnitBeAttackCallbackFunc> UnitBeAttackMissCallback;
    public Callbacks<Action<BattleAreaEquipmentItem>> DropEquipmentCallback;
    public Callbacks<Action<BattleAreaEquipmentItem, bool>> PickEquipmentCallback;
    public Callbacks<Action> ExitFightingCallback;

    public readonly EntityManager EntityMgr = new();
    public readonly FunctionSeqManager FuncSeqMgr = new();
    public readonly FastRandom Random = new();
    public readonly CollisionManager CollisionMgr = new();
    public readonly BattleGridMgr GridMgr = new();

    /// <summary>All units in order of creation, the dead ones too.</summary>
    public readonly List<ComUnit> UnitList = [];

    public readonly List<BattleAreaEquipmentItem> GroundEquipments = [];

    internal readonly RoundPool<Skill> SkillPool = new();
    internal readonly RoundPool<Weapon> WeaponPool = new();

    private uint _freeId;

    public BattleContext Context { get; private set; }

    public IAreaView ArtBase { get; private set; } = NullAreaView.Instance;

    /// <summary>The owner's player id.</summary>
    public uint Id { get; private set; }

    public uint CampId { get; private set; }

    public BattleAreaState State { get; private set; }

    public BattleAreaInitParam InitParam { get; private set; }

    /// <summary>The current or last fight; null before the first.</summary>
    public BattleAreaRunParam? RunParam { get; private set; }

    public int AreaWidth => InitParam.AreaWidth;

    public int AreaHeight => InitParam.AreaHeight;

    public uint EnemyId => RunParam?.PlayerId ?? 0;

    public uint EnemyCampId => RunParam?.CampId ?? 0;

    /// <summary>The owner's rank less the opponent's, plus 1; 0 without an opposing team.</summary>
    public int RankDistance { get; private set; }

    public int SurvivalPlayerCount { get; private set; }

    /// <summary>Equipment rolls in a row that gave nothing.</summary>
    public int EquipEmptyDropCount { get; private set; }

    /// <summary>The match has caught up with this board.</summary>
    public bool IsSync => Context.FrameSynchr.CurrentFrame >= CurrentFrame;

    public bool IsRunning => State is BattleAreaState.Fighting or BattleAreaState.FightOver;

    public bool IsReadable => IsSync && !IsRunning;

    public bool IsModifiable => IsSync && State == BattleAreaState.Prepare;

    /// <summary>Hands out a new id, never 0.</summary>
    public uint NextFreeId() => _freeId = BattleCommon.NextId(_freeId);

    public static void ClearEnvirnment()
    {
        ComManager.ClearAll();
        BuffActionMgr.ClearAll();
    }

    public void AddEmpleDropEquipCount(int count) => EquipEmptyDropCount += count;

    public void ClearDropEquipCount() => EquipEmptyDropCount = 0;

    public void StartPrepare() => SetState(BattleAreaState.Prepare);

    /// <summary>Places the opponent.</summary>
    public void InitRunParam(BattleAreaRunParam runParam)
    {
        RunParam = runParam;
        SetState(BattleAreaState.FightInit);

        BattlePlayerManager players = Context.PlayerMgr;
        RankDistance = 0;
        if (players.GetTeam(runParam.CampId) is not { } opponent)
        {
            return;
        }

        SurvivalPlayerCount = players.PlayerList.Count(static player => !player.IsFinish);
        RankDistance = (int)players.GetTeamRank(players.GetTeam(CampId)) - (int)players.GetTeamRank(opponent) + 1;
    }

    public void StartRunning()
    {
        if (State == BattleAreaState.Fighting)
        {
            return;
        }

        CurrentFrame = RunStartFrame = Context.FrameSynchr.CurrentFrame;
        SetState(BattleAreaState.Fighting);
    }

    public void SetState(BattleAreaState state)
    {
        BattleAreaState old = State;
        if (state == old)
        {
            return;
        }

        ExitState();
        State = state;
        EnterState();
        StateChangeCallback.Invoke(old, state);
        if (State == BattleAreaState.FightOver)
        {
            StopAllAreaIfFinish();
        }
    }

    /// <summary>The match handles the event when its own frame reaches the board's.</summary>
    public void RaiseEvent(BattleAreaEventBase evt)
    {
        evt.Area = this;
        evt.Frame = Math.Max(CurrentFrame, Context.FrameSynchr.CurrentFrame);
        Context.RecordBattleAreaEvent(evt);
    }

    internal void AddUnit(ComUnit unit) => UnitList.Add(unit);

    internal void RemoveUnit(ComUnit unit) => UnitList.Remove(unit);

    internal void Initialize(BattleContext context, uint id, uint campId, BattleAreaInitParam initParam)
    {
        Context = context;
        Id = id;
        CampId = campId;
        InitParam = initParam;
        MsPerFrame = context.FrameSynchr.MsPerFrame;
        Random.InitSeed((ulong)context.Random.NextRandom());
        ArtBase = Presenter.Current.CreateAreaView(this);
        CollisionMgr.Initialize(AreaWidth, AreaHeight, 0);
        FuncSeqMgr.Initialize(this);
        EntityMgr.Initialize(this);
        GridMgr.Initialize(this);
        SetState(BattleAreaState.Prepare);
    }

    internal void Uninitialize()
    {
        FuncSeqMgr.ClearAll();
        EntityMgr.Uninitialize();
        FuncSeqMgr.Uninitialize();
        CollisionMgr.Uninitialize();
        ArtBase.Uninitialize();
        ArtBase = NullAreaView.Instance;
        Context = null;
    }

    private void ExitState()
    {
        if (State == BattleAreaState.Fighting)
        {
            RevertChessmanIdentities();
            ExitFightingCallback.Invoke();
        }
        else if (State == BattleAreaState.Finish)
        {
            DestroyAllEntities();
            RemoveCampChessmanData(EnemyCampId);
        }
    }

    private void EnterState()
    {
        switch (State)
        {
            case BattleAreaState.Prepare:
                CreateAllChessmanEntity(CampId);
                break;
            case BattleAreaState.FightInit:
                AddChessmans(RunParam.CampId, RunParam.EnemyCards);
                break;
            case BattleAreaState.Fighting:
                BeginFight();
                break;
            case BattleAreaState.FightOver:
                DecideFight();
                break;
        }
    }

    private void StopAllAreaIfFinish()
    {
        List<BattleArea> areas = Context.BattleAreaList;
        if (areas.Exists(static area => area.State == BattleAreaState.Fighting))
        {
            return;
        }

        foreach (BattleArea area in areas)
        {
            if (area.State == BattleAreaState.FightOver)
            {
                area.SetState(BattleAreaState.Finish);
            }
        }
    }
}

public enum BattleAreaState
{
    Init,

    /// <summary>The owner may change the board.</summary>
    Prepare,

    /// <summary>The opponent stands on the board.</summary>
    FightInit,

    Fighting,

    /// <summary>Decided, but running on until the other boards are.</summary>
    FightOver,

    Finish,
}
