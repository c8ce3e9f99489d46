namespace Vexmoor.Simulation;

public sealed class BaIncHpShieldMeta
{
    /// <summary>The most that it grows to. 0: no limit.</summary>
    [FixedNumber] public long MaxVal;

    /// <summary>What it grows by, or the share of an attribute.</summary>
    [FixedNumber] public long DotVal;

    /// <summary>Whose attribute both amounts are shares of. None: they are the amounts themselves.</summary>
    public EntitySelection AttrSrc;

    /// <summary>The attribute that they are shares of.</summary>
    public AttrType AttrType;
}

/// <summary>A shield that starts empty and grows each time the buff is applied again.</summary>
[ResMeta(typeof(BaIncHpShieldMeta))]
public sealed class BaIncHpShield : BuffAction<BaIncHpShieldMeta>
{
    private readonly HpShield _shield = new();

    public override void OnRefresh()
    {
        _shield.Val = Meta.AttrSrc == EntitySelection.None ? Grow(FixedMath.One)
            : Select(Meta.AttrSrc) is { } measured ? Grow(measured.Attr.GetAttrValue(Meta.AttrType))
            : 0;
        if (!_shield.Active)
        {
            Owner.Unit?.AddHpShield(_shield);
        }
    }

    protected override void OnStart()
    {
        _shield.Active = false;
        _shield.Val = 0;
    }

    protected override void OnStop()
    {
        if (_shield.Active)
        {
            Owner.Unit?.RemoveSheld(_shield);
        }
    }

    private long Grow(long scale)
    {
        long grown = _shield.Val + FixedMath.FixMul(Meta.DotVal, scale);
        return Meta.MaxVal >= 1 ? Math.Min(grown, FixedMath.FixMul(Meta.MaxVal, scale)) : grown;
    }
}
