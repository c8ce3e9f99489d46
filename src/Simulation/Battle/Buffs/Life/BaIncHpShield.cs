namespace Vexmoor.Simulation;

public sealed class BaIncHpShieldMeta
{
    /// <summary>0 means no limit.</summary>
    [FixedNumber] public long MaxVal;

    [FixedNumber] public long DotVal;
    public EntitySelection AttrSrc;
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
