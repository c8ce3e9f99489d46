namespace Vexmoor.Simulation;

/// <summary>Keeps a few values of the own entity, or of its owner, for each of the last frames, and can roll them back.</summary>
public abstract class ComRecorder<TMeta> : UpdatingCom<TMeta> where TMeta : ResRecorder, new()
{
    /// <summary>Longer than any fight.</summary>
    private const int MaxFrames = 4096;

    private readonly Action<ComUnit> _onRevive;
    private PoolObjectHandle<ComUnit> _revivable;
    private long[] _ring = [];
    private int _slotCount;
    private int _written;

    protected ComRecorder() => _onRevive = _ => _written = 0;

    protected abstract int ValuesPerFrame { get; }

    private Entity? Watched => Meta.Parent ? Entity.DirectOwner : Entity;

    /// <summary>Goes back by the time, or as far as the history reaches. The history stays as it is.</summary>
    public void RevertAttr(int timeOffsetMs)
    {
        int back = Math.Min(Math.Min(_written, _slotCount), timeOffsetMs / BattleArea.MsPerFrame);
        if (back >= 1 && Watched is { } watched)
        {
            Restore(watched, Slot(_written - back));
        }
    }

    public override void UpdateFrame()
    {
        if (Watched is { } watched)
        {
            Record(watched, Slot(_written++));
        }
    }

    protected abstract void Record(Entity watched, Span<long> values);

    protected abstract void Restore(Entity watched, ReadOnlySpan<long> values);

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        _written = 0;
        _slotCount = Math.Clamp(Meta.TimeMs / BattleArea.MsPerFrame, 1, MaxFrames);
        if (_ring.Length < _slotCount * ValuesPerFrame)
        {
            _ring = new long[_slotCount * ValuesPerFrame];
        }

        _revivable = Meta.ResetOnRevive ? Watched?.Unit : null;
        if (_revivable.Value is { } unit)
        {
            unit.ReviveCallback += _onRevive;
        }
    }

    protected override void OnUninitialize()
    {
        if (_revivable.Value is { } unit)
        {
            unit.ReviveCallback -= _onRevive;
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _written = 0;
    }

    private Span<long> Slot(int frame) => _ring.AsSpan(frame % _slotCount * ValuesPerFrame, ValuesPerFrame);
}

public abstract class ResRecorder
{
    /// <summary>Watches the direct owner in place of the own entity.</summary>
    public bool Parent;

    /// <summary>How far back it remembers.</summary>
    public int TimeMs = 5000;

    /// <summary>Whether it begins anew when the unit comes back to life.</summary>
    public bool ResetOnRevive = true;
}
