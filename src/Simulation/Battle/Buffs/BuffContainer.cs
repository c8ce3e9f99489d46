namespace Vexmoor.Simulation;

/// <summary>An entity's buffs, at most one for each record, and the only way to add, change and remove them.</summary>
public sealed class BuffContainer(Entity owner) : IFrameUpdator
{
    /// <summary>After this many removals in one sweep no buff is admitted, which ends buffs that bring each other back.</summary>
    public const int MaxRemovalsPerSweep = 128;

    /// <summary>Raised with the buff, its source and whether the buff was there before.</summary>
    public Callbacks<Action<Buff, Entity, bool>> BuffAddDelg;

    public Callbacks<Action<Buff>> BuffRemoveDelg;

    /// <summary>Asked with the source and the record; the first that answers false refuses a removable buff.</summary>
    public Callbacks<Func<Entity, BuffRes, bool>> BuffFilter;

    private readonly List<Buff> _buffs = new(8);
    private readonly List<BuffActionFlag> _forbids = [];
    private FrameUpdatorNode _updateNode;
    private bool _isClosed;

    public IReadOnlyList<Buff> BuffList => _buffs;

    /// <summary>Actions that carry one of these flags are not started.</summary>
    public BuffActionFlag ForbidActionFlag { get; private set; }

    public Buff? GetBuff(uint resId)
    {
        foreach (Buff buff in _buffs)
        {
            if (buff.ResId == resId)
            {
                return buff;
            }
        }

        return null;
    }

    public bool HasBuff(uint resId) => GetBuff(resId) != null;

    public bool HasBuffFromSource(uint resId, Entity src) => GetBuff(resId)?.HasSource(src) ?? false;

    public bool HasActionFlag(BuffActionFlag flag)
    {
        foreach (Buff buff in _buffs)
        {
            if ((buff.ActionFlag & flag) != 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Adds the buff or applies it again. A time of 0 or less means the level's own life time.</summary>
    public Buff? AddBuff(uint resId, uint skinId, Entity source, int lvl, int timeMs)
    {
        if (GetBuff(resId) is not { } buff)
        {
            return Create(resId, skinId, source, lvl, timeMs);
        }

        if (!Admits(source, buff))
        {
            return null;
        }

        buff.Refresh(source, lvl, timeMs);
        return Announce(buff, source, true);
    }

    /// <summary>Raises the level by one; at the top level a buff with a full-level list ends and runs that list.</summary>
    public Buff? IncBuffLevel(uint resId, uint skinId, Entity source)
    {
        if (GetBuff(resId) is not { } buff)
        {
            return Create(resId, skinId, source, 1, 0);
        }

        if (!Admits(source, buff))
        {
            return null;
        }

        if (buff.Lvl >= buff.LvlCnt && buff.Res.FullLvlFn is { Length: > 0 } functions)
        {
            Remove(buff);
            Function.ExecFunction(functions, owner.BattleArea, source, owner);
            return null;
        }

        buff.IncLevel(source);
        return Announce(buff, source, true);
    }

    /// <summary>Raises the level by one; true when the buff reached the trigger level and was removed.</summary>
    public bool IncBuffLevelAndTrigger(uint resId, uint skinId, Entity source, int triggerLvl)
    {
        if (GetBuff(resId) is not { } buff)
        {
            Create(resId, skinId, source, 1, 0);
            return false;
        }

        if (!Admits(source, buff))
        {
            return false;
        }

        if (buff.Lvl >= triggerLvl - 1)
        {
            return Remove(buff);
        }

        buff.IncLevel(source);
        Announce(buff, source, true);
        return false;
    }

    public void RefreshBuffTime(uint resId, Entity source)
    {
        if (GetBuff(resId) is { } buff && Admits(source, buff))
        {
            buff.RefreshTime(source);
        }
    }

    public void ExtensionBuffTime(uint resId, Entity source, int extTime, int maxTime)
    {
        if (GetBuff(resId) is { } buff && Admits(source, buff))
        {
            buff.ExtensionTime(source, extTime, maxTime);
        }
    }

    /// <summary>Removes one source; true when the buff went with it.</summary>
    public bool RemoveBuff(uint resId, Entity source)
    {
        if (GetBuff(resId) is not { } buff || !buff.RemoveSource(source) || buff.SourceList != null)
        {
            return false;
        }

        Remove(buff);
        return true;
    }

    public bool RemoveBuff(uint resId) => GetBuff(resId) is { } buff && Remove(buff);

    /// <summary>Cleanses; returns the number of buffs removed.</summary>
    public int ClearRemovableBuffs(BuffTypeMask mask = BuffTypeMask.All)
    {
        int removed = Sweep(mask, static (buff, types) => buff.Removable && buff.Res.IsOfType(types));
        StopUpdateWhenEmpty();
        return removed;
    }

    /// <summary>Stops the flagged actions of removable buffs; returns the number of buffs removed for having no action left.</summary>
    public int StopRemovableBuffActions(BuffTypeMask mask, BuffActionFlag flag) =>
        Sweep((mask, flag), static (buff, stop) => buff.Removable && buff.Res.IsOfType(stop.mask) && buff.StopActions(stop.flag));

    public void AddForbid(BuffActionFlag flag)
    {
        _forbids.Add(flag);
        BuffActionFlag newlyForbidden = flag & ~ForbidActionFlag;
        if (newlyForbidden != 0)
        {
            ForbidActionFlag |= flag;
            StopRemovableBuffActions(BuffTypeMask.All, newlyForbidden);
        }
    }

    /// <summary>Lifts one forbid. What it stopped starts again only when its buff is applied again.</summary>
    public void RemoveForbid(BuffActionFlag flag)
    {
        _forbids.Remove(flag);
        ForbidActionFlag = 0;
        foreach (BuffActionFlag forbid in _forbids)
        {
            ForbidActionFlag |= forbid;
        }
    }

    public void UpdateFrame()
    {
        BuffPool.ReleaseEnded();
        if (StopUpdateWhenEmpty() || !owner.Enabled)
        {
            return;
        }

        for (int i = 0; i < _buffs.Count; i++)
        {
            _buffs[i].UpdateFrame();
        }

        Sweep(0, static (buff, _) => buff.SourceList == null);
    }

    /// <summary>Removes every buff, removable or not.</summary>
    public void Clear()
    {
        Sweep(0, static (_, _) => true);
        StopUpdateWhenEmpty();
    }

    /// <summary>Makes the container like new, without telling the subscribers.</summary>
    public void Reset()
    {
        BuffRemoveDelg.Clear();
        BuffFilter.Clear();
        BuffAddDelg.Clear();
        Clear();
        _forbids.Clear();
        ForbidActionFlag = 0;
    }

    // A filter may run functions that remove the buff it was asked about.
    private bool Admits(Entity source, Buff buff) => Admits(source, buff.Res) && !buff.HasEnded;

    private bool Admits(Entity source, BuffRes res)
    {
        if (!res.Removable)
        {
            return true;
        }

        if (owner.Abnormity.Check(EntityAbnormityType.ForbidNormalBuff))
        {
            return false;
        }

        foreach (Func<Entity, BuffRes, bool> filter in BuffFilter)
        {
            if (!filter(source, res))
            {
                return false;
            }
        }

        return true;
    }

    private Buff? Create(uint resId, uint skinId, Entity source, int lvl, int lifeTime)
    {
        // An owner that is being taken apart would have no components left by the time the buff stops.
        if (_isClosed || !owner.Initialized
            || BattleMetas.Instance.GetBuffRes(resId) is not { Acts.Length: > 0 } res || !Admits(source, res))
        {
            return null;
        }

        _updateNode ??= owner.BattleArea.AddFrameUpdate(FrameUpdatePriority.Buff, this);
        Buff buff = BuffPool.Alloc();
        _buffs.Add(buff);
        buff.Initialize(source, owner, res, skinId, lvl, lifeTime);
        return Announce(buff, source, false);
    }

    private Buff? Announce(Buff buff, Entity source, bool refreshed)
    {
        // Starting the actions may have ended the buff, and its removal has been reported already.
        if (buff.HasEnded)
        {
            return null;
        }

        BuffAddDelg.Invoke(buff, source, refreshed);
        return buff;
    }

    private bool Remove(Buff buff)
    {
        if (!_buffs.Remove(buff))
        {
            return false;
        }

        BuffRemoveDelg.Invoke(buff);
        buff.Uninitialize();
        BuffPool.Recycle(buff);
        return true;
    }

    /// <summary>Removes the buffs that the test selects, starting over after each, since a buff's end can add and remove others.</summary>
    private int Sweep<TState>(TState state, Func<Buff, TState, bool> selects)
    {
        bool wasClosed = _isClosed;
        int removed = 0;
        for (int i = 0; i < _buffs.Count; i++)
        {
            Buff buff = _buffs[i];
            if (!selects(buff, state))
            {
                continue;
            }

            Remove(buff);
            i = -1;
            if (++removed == MaxRemovalsPerSweep)
            {
                _isClosed = true;
                owner.BattleArea.ReportLimit($"buff {buff.ResId} keeps coming back while it is being removed");
            }
        }

        _isClosed = wasClosed;
        return removed;
    }

    private bool StopUpdateWhenEmpty()
    {
        if (_buffs.Count > 0)
        {
            return false;
        }

        if (_updateNode != null)
        {
            _updateNode.Removed = true;
            _updateNode = null;
        }

        return true;
    }
}
