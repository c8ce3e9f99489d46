namespace Vexmoor.Simulation;

/// <summary>
/// One buff on one entity. Every entity that applied it is a source with its own level and timer; the strongest source decides
/// which level's actions run. Buffs are reused: forget one when its container reports its removal.
/// </summary>
public sealed class Buff
{
    /// <summary>Raised when the buff was applied again or its level changed.</summary>
    public Action RefreshCallback;

    /// <summary>Raised after each periodic effect.</summary>
    public Action? EffectCallback;

    private readonly List<BuffAction> _actions = new(8);
    private PoolObjectHandle<Entity> _owner;
    private PoolObjectHandle<Entity> _latestSource;
    private BuffSourceInfo _mainSource;
    private int _startTimeMs;
    private bool _actionUpdateFrame;

    // Actions run functions and deal hits, which may change or end this very buff. A walk over the actions gives up when the
    // generation has moved on, and changes that arrive while the actions are being stopped wait until all have stopped.
    private int _generation;
    private bool _isStopping;
    private bool _changedWhileStopping;

    public BuffRes Res { get; private set; }

    public uint SkinId { get; private set; }

    public BattleArea BattleArea { get; private set; }

    /// <summary>The newest source; older ones follow through <see cref="BuffSourceInfo.Next"/>.</summary>
    public BuffSourceInfo? SourceList { get; private set; }

    /// <summary>The union of the flags of the active actions.</summary>
    public BuffActionFlag ActionFlag { get; private set; }

    public bool HasEnded { get; private set; }

    public IReadOnlyList<BuffAction> ActionList => _actions;

    public uint ResId => Res.ResId;

    public Entity? Owner => _owner.Value;

    /// <summary>The entity of the latest main source, also after that source has run out.</summary>
    public Entity? MainSource => _latestSource.Value;

    public int LvlCnt => Res.Acts.Length;

    public int Lvl => _mainSource?.Lvl ?? 1;

    public int LastTimeMs => Now - _startTimeMs;

    public int LeftTimeMs => _mainSource == null ? 0 : _mainSource.LifeTimeMs + _mainSource.RefreshTimeMs - Now;

    public int LifeTimeMs => _mainSource?.LifeTimeMs ?? 0;

    public bool Removable => Res.Removable;

    private int Now => BattleArea.CurrentTimeMs;

    public bool HasSource(Entity src) => FindSource(src) != null;

    internal void Initialize(Entity source, Entity target, BuffRes res, uint skinId, int lvl, int lifeTime)
    {
        RefreshCallback = null;
        EffectCallback = null;
        _owner = target;
        BattleArea = target.BattleArea;
        Res = res;
        SkinId = skinId;
        HasEnded = false;
        _startTimeMs = Now;
        _actionUpdateFrame = false;
        ActionFlag = 0;
        SetSource(RenewSource(source, lvl, lifeTime), false);
    }

    internal void Uninitialize()
    {
        HasEnded = true;
        SetSource(null, false);
        while (SourceList != null)
        {
            DropSource(SourceList);
        }
    }

    /// <summary>Lets go of the match, once no action of the ended buff can be running any more.</summary>
    internal void Release()
    {
        RefreshCallback = null;
        EffectCallback = null;
        _owner = default;
        _latestSource = default;
        BattleArea = null;
    }

    internal void Refresh(Entity newSource, int lvl, int lifeTime)
    {
        int oldLvl = Lvl;
        BuffSourceInfo source = RenewSource(newSource, lvl, lifeTime);
        if (!TakeOver(source, oldLvl) && RefreshActions())
        {
            RefreshCallback?.Invoke();
        }
    }

    internal void IncLevel(Entity newSource)
    {
        int oldLvl = Lvl;
        BuffSourceInfo source = RenewSource(newSource, oldLvl + 1, 0);
        if (!TakeOver(source, oldLvl) && RefreshActions())
        {
            RefreshFlag();
            RefreshCallback?.Invoke();
        }
    }

    internal void RefreshTime(Entity source)
    {
        if (FindSource(source) is { } entry)
        {
            entry.RefreshTimeMs = Now;
        }
    }

    internal void ExtensionTime(Entity source, int extTime, int maxTime)
    {
        if (FindSource(source) is { } entry)
        {
            int total = entry.LifeTimeMs + extTime;
            entry.LifeTimeMs = maxTime > 0 && maxTime < total ? maxTime : total;
        }
    }

    internal bool RemoveSource(Entity source)
    {
        if (FindSource(source) is not { } entry)
        {
            return false;
        }

        if (DropSource(entry))
        {
            SetSource(FindStrongestSource(), false);
        }

        return true;
    }

    /// <summary>Stops the actions that carry one of the flags; true when that stopped the last active ones.</summary>
    internal bool StopActions(BuffActionFlag flag)
    {
        bool stopped = false;
        bool stayed = false;
        int generation = _generation;
        for (int i = 0; generation == _generation && i < _actions.Count; i++)
        {
            BuffAction action = _actions[i];
            if (action.IsActive && (action.Flag & flag) != 0)
            {
                action.IsActive = false;
                stopped = true;
            }
            else
            {
                stayed |= action.IsActive;
            }
        }

        if (stopped)
        {
            RefreshFlag();
        }

        return stopped && !stayed && generation == _generation;
    }

    internal void UpdateFrame()
    {
        int generation = _generation;
        for (int i = 0; _actionUpdateFrame && generation == _generation && i < _actions.Count; i++)
        {
            if (_actions[i].IsActive)
            {
                _actions[i].UpdateFrame();
            }
        }

        if (IsEffectDue())
        {
            RunEffect();
        }

        ExpireSources();
    }

    private bool IsEffectDue()
    {
        int interval = Res.EffectIntervalMs;
        int elapsed = LastTimeMs;
        int before = elapsed - BattleArea.MsPerFrame;
        return interval > 0 && before >= 0 && elapsed / interval > before / interval;
    }

    private void RunEffect()
    {
        int generation = _generation;
        for (int i = 0; generation == _generation && i < _actions.Count; i++)
        {
            if (_actions[i].IsActive)
            {
                _actions[i].OnEffect();
            }
        }

        if (!HasEnded)
        {
            EffectCallback?.Invoke();
        }
    }

    private void ExpireSources()
    {
        // An endless newest source keeps the older, timed ones alive as well.
        if (SourceList == null || SourceList.LifeTimeMs < 1)
        {
            return;
        }

        bool lostMainSource = false;
        for (BuffSourceInfo source = SourceList, next; source != null; source = next)
        {
            next = source.Next;
            if (Now - source.RefreshTimeMs >= source.LifeTimeMs)
            {
                lostMainSource |= DropSource(source);
            }
        }

        if (lostMainSource)
        {
            SetSource(FindStrongestSource(), false);
        }
    }

    private BuffSourceInfo? FindSource(Entity entity)
    {
        BuffSourceInfo source = SourceList;
        while (source != null && source.Entity.Value != entity)
        {
            source = source.Next;
        }

        return source;
    }

    private BuffSourceInfo? FindStrongestSource()
    {
        BuffSourceInfo best = SourceList;
        for (BuffSourceInfo source = best?.Next; source != null; source = source.Next)
        {
            if (source.Lvl > best.Lvl || (source.Lvl == best.Lvl && source.RefreshTimeMs > best.RefreshTimeMs))
            {
                best = source;
            }
        }

        return best;
    }

    private BuffSourceInfo RenewSource(Entity entity, int lvl, int lifeTime)
    {
        BuffSourceInfo source = FindSource(entity);
        if (source == null)
        {
            source = BuffSourceInfo.Alloc(entity, SourceList);
            SourceList = source;
        }

        source.Lvl = Math.Min(LvlCnt, lvl);
        source.RefreshTimeMs = Now;
        source.LvlRes = Res.Acts[Math.Max(source.Lvl, 1) - 1];
        source.LifeTimeMs = lifeTime >= 1 ? lifeTime : source.LvlRes.LifeTimeMs;
        _changedWhileStopping = true;
        return source;
    }

    /// <summary>True when the dropped source was the main one, so that another must be chosen.</summary>
    private bool DropSource(BuffSourceInfo source)
    {
        if (SourceList == source)
        {
            SourceList = source.Next;
        }
        else
        {
            BuffSourceInfo newer = SourceList;
            while (newer.Next != source)
            {
                newer = newer.Next;
            }

            newer.Next = source.Next;
        }

        source.Recycle();
        _changedWhileStopping = true;
        return source == _mainSource;
    }

    /// <summary>Makes a renewed source the main one when it is at least as strong; false when the running actions stay.</summary>
    private bool TakeOver(BuffSourceInfo source, int oldLvl) =>
        _isStopping || (source.Lvl >= oldLvl && SetSource(source, force: source.Lvl > oldLvl));

    /// <summary>False when an action replaced or ended the actions meanwhile.</summary>
    private bool RefreshActions()
    {
        int generation = _generation;
        for (int i = 0; generation == _generation && i < _actions.Count; i++)
        {
            _actions[i].IsActive = true;
            if (generation == _generation)
            {
                _actions[i].OnRefresh();
            }
        }

        return generation == _generation;
    }

    private bool SetSource(BuffSourceInfo source, bool force)
    {
        if (_isStopping || (source == _mainSource && !force))
        {
            return false;
        }

        _generation++;
        _changedWhileStopping = false;
        DiscardActions();
        if (_changedWhileStopping)
        {
            source = FindStrongestSource();
        }

        _mainSource = HasEnded ? null : source;
        if (_mainSource != null)
        {
            _latestSource = _mainSource.Entity;
            StartActionsWithinLimit(_mainSource.LvlRes);
        }

        RefreshFlag();
        RefreshCallback?.Invoke();
        return true;
    }

    private void DiscardActions()
    {
        _isStopping = true;
        foreach (BuffAction action in _actions)
        {
            action.IsActive = false;
        }

        _isStopping = false;
        foreach (BuffAction action in _actions)
        {
            action.Uninitialize();
            BuffActionMgr.Recycle(action);
        }

        _actions.Clear();
    }

    // One start can bring the next without a hit or a function between them, as through a weapon that has a buff of its own.
    private void StartActionsWithinLimit(BuffLevelInfo level)
    {
        if (!BattleArea.TryEnterNested())
        {
            return;
        }

        try
        {
            StartActions(level);
        }
        finally
        {
            BattleArea.ExitNested();
        }
    }

    private void StartActions(BuffLevelInfo level)
    {
        foreach (BuffActionRes res in level.Res)
        {
            if (BuffActionMgr.Alloc(res.Type) is { } action)
            {
                _actions.Add(action);
                action.Initialize(this, res);
            }
        }

        BuffActionFlag forbidden = Owner.Buff.ForbidActionFlag;
        int generation = _generation;
        for (int i = 0; generation == _generation && i < _actions.Count; i++)
        {
            _actions[i].IsActive = (_actions[i].Flag & forbidden) == 0;
        }
    }

    private void RefreshFlag()
    {
        _actionUpdateFrame = false;
        ActionFlag = 0;
        foreach (BuffAction action in _actions)
        {
            _actionUpdateFrame |= action.NeedUpdateFrame;
            ActionFlag |= action.IsActive ? action.Flag : 0;
        }
    }
}
