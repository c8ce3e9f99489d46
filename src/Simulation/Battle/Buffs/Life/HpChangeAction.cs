namespace Vexmoor.Simulation;

/// <summary>What the value of a damage or recovery over time is measured in.</summary>
public enum HpChangeType
{
    /// <summary>Points.</summary>
    FixedValue,

    /// <summary>A share of the owner's full health.</summary>
    SelfTotalRatio,

    /// <summary>A share of the owner's present health.</summary>
    SelfCurrentRatio,

    /// <summary>A share of the full health of whoever gave the buff.</summary>
    SourceTotalRatio,

    /// <summary>A share of the present health of whoever gave the buff.</summary>
    SourceCurrentRatio,
}

public abstract class HpChangeMeta
{
    /// <summary>A number of your own by which buffs tell this damage or healing from other.</summary>
    public uint GroupId;

    /// <summary>Work the amount out at every effect; otherwise once, at the start.</summary>
    public bool RealTime;

    /// <summary>What <see cref="Value"/> is measured in.</summary>
    public HpChangeType ChangeType;

    /// <summary>How much each time.</summary>
    [FixedNumber] public long Value;
}

/// <summary>Changes the living owner's health at every periodic effect, or once at the start when the buff's interval is 0.</summary>
public abstract class HpChangeAction<TMeta> : BuffAction<TMeta>
    where TMeta : HpChangeMeta, new()
{
    private long _startAmount;

    public sealed override void OnEffect()
    {
        long amount = Meta.RealTime ? ComputeAmount() : _startAmount;
        if (amount > 0 && Owner.Unit is { IsAlive: true } unit)
        {
            Apply(unit, amount);
        }
    }

    protected sealed override void OnStart()
    {
        _startAmount = ComputeAmount();
        if (Buff.Res.EffectIntervalMs == 0)
        {
            OnEffect();
        }
    }

    protected abstract void Apply(ComUnit unit, long amount);

    private long ComputeAmount() => Meta.ChangeType switch
    {
        HpChangeType.FixedValue => Meta.Value,
        HpChangeType.SelfTotalRatio => ShareOf(Owner, AttrType.MaxHp),
        HpChangeType.SelfCurrentRatio => ShareOf(Owner, AttrType.Hp),
        HpChangeType.SourceTotalRatio => ShareOf(Buff.MainSource, AttrType.MaxHp),
        HpChangeType.SourceCurrentRatio => ShareOf(Buff.MainSource, AttrType.Hp),
        _ => 0,
    };

    private long ShareOf(Entity entity, AttrType attr) => entity.ScaleByAttr(Meta.Value, attr);
}
