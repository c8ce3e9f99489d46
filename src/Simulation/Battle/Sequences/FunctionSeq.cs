namespace Vexmoor.Simulation;

/// <summary>A running timeline of clips. It is reused, on any board, so starters keep only a handle.</summary>
public sealed class FunctionSeq : IVersionObject
{
    /// <summary>Raised after a group was switched.</summary>
    public Callbacks<Action> GroupUpdateCallback;

    private readonly FunctionClipGroup[] _groups;
    private readonly FunctionClipGroup _defaultGroup = new(0);
    private readonly List<FunctionClipLine> _lines = [];
    private int _timeScaleBase;
    private bool _isUpdating;

    internal FunctionSeq(FunctionSeqRes res)
    {
        Res = res;
        _groups = [.. res.Groups.Select(group => new FunctionClipGroup(group.Id))];
        foreach (FunctionClipRes clipRes in res.Clips)
        {
            if (TypeFactory.CreateInstance(clipRes.Type) is FunctionClip clip)
            {
                Place(clip, clipRes);
            }
        }
    }

    public uint PoolVersion { get; set; }

    public BattleArea BattleArea { get; private set; }

    public uint SkinId { get; private set; }

    public FsParam Param { get; private set; }

    public bool Running { get; private set; }

    public int CurrentRealTimeMs { get; private set; }

    public long TimeScale { get; private set; }

    public int CurrentLogicTimeMs => _timeScaleBase + ScaledRealTime(TimeScale);

    public uint ResId => Res.ResId;

    public IReadOnlyList<FunctionClipLine> ClipLines => _lines;

    internal FunctionSeqRes Res { get; }

    internal FunctionSeq NextFree { get; set; }

    /// <summary>Null for an id that the record does not list.</summary>
    public FunctionClipGroup? FindGroup(int groupId)
    {
        foreach (FunctionClipGroup group in _groups)
        {
            if (group.Id == groupId)
            {
                return group;
            }
        }

        return null;
    }

    /// <summary>An id that the record does not list means the default group, which is always enabled.</summary>
    public FunctionClipGroup GetGroup(int groupId) => FindGroup(groupId) ?? _defaultGroup;

    public void Stop()
    {
        if (!Running)
        {
            return;
        }

        Running = false;
        foreach (FunctionClipLine line in _lines)
        {
            line.Stop();
        }
    }

    /// <summary>Changes the pace of the logic time from now on; 0 freezes it and less runs it backward.</summary>
    public void SetTimeScale(long scale)
    {
        _timeScaleBase += ScaledRealTime(TimeScale) - ScaledRealTime(scale);
        TimeScale = scale;
    }

    /// <summary>Makes the logic time jump. Clips that have ended do not come back.</summary>
    public void ModifyTime(int deltaMs) => _timeScaleBase += deltaMs;

    public void JumpTo(int logicTimeMs) => ModifyTime(logicTimeMs - CurrentLogicTimeMs);

    public void SetGroupState(int groupId, bool enable)
    {
        if (groupId == 0 || FindGroup(groupId) is not { } group || group.Enable == enable || !BattleArea.FuncSeqMgr.TryEnter(ResId))
        {
            return;
        }

        group.Enable = enable;
        if (!_isUpdating)
        {
            ApplyGroupStates();
        }

        GroupUpdateCallback.Invoke();
        BattleArea.ExitNested();
    }

    /// <summary>Fires the group's tick clips, whatever their state and the group's.</summary>
    public void TriggerClip(int groupId)
    {
        if (!BattleArea.FuncSeqMgr.TryEnter(ResId))
        {
            return;
        }

        foreach (IFunctionClipTick tick in GetGroup(groupId).Ticks)
        {
            tick.OnTick();
        }

        BattleArea.ExitNested();
    }

    internal void Start(BattleArea area, FsParam param, uint skinId)
    {
        BattleArea = area;
        SkinId = skinId;
        Param = param;
        CurrentRealTimeMs = 0;
        _timeScaleBase = 0;
        TimeScale = FixedMath.One;
        Running = true;
        for (int i = 0; i < _groups.Length; i++)
        {
            _groups[i].Enable = Res.Groups[i].State;
        }

        foreach (FunctionClipLine line in _lines)
        {
            foreach (FunctionClip clip in line.ClipList)
            {
                clip.Reset();
            }
        }

        _isUpdating = true;
        foreach (FunctionClipLine line in _lines)
        {
            line.Start();
        }

        _isUpdating = false;
    }

    internal void UpdateFrame()
    {
        CurrentRealTimeMs += BattleArea.MsPerFrame;

        // The time stays fixed for the pass: a clip's jump in time shows from the next frame on.
        int time = CurrentLogicTimeMs;
        bool allDone = true;
        _isUpdating = true;
        foreach (FunctionClipLine line in _lines)
        {
            if (line.Current == null)
            {
                continue;
            }

            if (!UpdateLine(line, time))
            {
                break;
            }

            allDone &= line.Current == null;
        }

        _isUpdating = false;
        if (allDone)
        {
            Stop();
        }
    }

    /// <summary>False when the pass must end because the sequence has stopped.</summary>
    private bool UpdateLine(FunctionClipLine line, int time)
    {
        FunctionClip clip = line.Current;
        if (clip.Enabled)
        {
            clip.Advance(time);
        }
        else if (clip.State == FunctionClipState.Running)
        {
            clip.Finish();
            if (!Running)
            {
                return false;
            }
        }

        if (clip.DurationMs < 0 || time - clip.Res.StartTimeMs < clip.DurationMs)
        {
            return true;
        }

        clip.Finish();
        if (!Running)
        {
            return false;
        }

        // The follower is tested for its end only from the next frame on: at most one clip of a line ends in a frame.
        line.CurIdx++;
        line.Current?.Advance(time);
        return Running;
    }

    private void ApplyGroupStates()
    {
        for (int i = 0; Running && i < _lines.Count; i++)
        {
            if (_lines[i].Current is not { } clip)
            {
                continue;
            }

            if (clip.Enabled)
            {
                clip.StartWhenDue(CurrentLogicTimeMs);
            }
            else if (clip.State == FunctionClipState.Running)
            {
                clip.Finish();
            }
        }
    }

    private void Place(FunctionClip clip, FunctionClipRes res)
    {
        FunctionClipGroup group = GetGroup(res.Group);
        clip.Initialize(this, group, res);
        if (group.Id != 0 && clip is IFunctionClipTick tick)
        {
            group.Ticks.Add(tick);
        }

        if (_lines.Count == 0 || _lines[^1].ClipList[^1].Res.Priority != res.Priority)
        {
            _lines.Add(new FunctionClipLine());
        }

        _lines[^1].ClipList.Add(clip);
    }

    private int ScaledRealTime(long scale) => (int)FixedMath.FixMul(scale, CurrentRealTimeMs);
}
