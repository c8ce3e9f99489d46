/*
 * Sends changes made after Initialize through SetBaseValue, which clamps them to the range
 * attribute's value before Store notifies listeners. Initialize subscribes to that attribute, and
 * Recycle has to unsubscribe before the object returns to the pool, or the old range would go on
 * changing a reused instance.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// Health or mana: changed in place, never taken back, kept between 0 and its range, whose changes it follows in proportion.
/// </summary>
public sealed class DynamicAttr : BaseAttr
{
    private readonly Action<long, long, Entity> _onRangeChange;
    private BaseAttr _range;

    public DynamicAttr() => _onRangeChange = OnRangeChange;

    public override long BaseValue => Value;

    public override long MaxValue => _range.Value;

    public override long ValueRatio => FixedMath.FixDiv(Value, _range.Value);

    public override void ChangeValue(AttrParam param, long chgVal, Entity causer, bool inv)
    {
        // A change is merged into Value at once and leaves no separate term to remove, so undoing
        // does nothing.
        if (inv)
        {
            return;
        }

        if (param is AttrParam.Base or AttrParam.Add1)
        {
            SetBaseValue(Value + chgVal, causer);
        }
        else if (param is AttrParam.AddBaseRatio or AttrParam.AddRatio1)
        {
            SetBaseValue(FixedMath.FixMul(Value, chgVal + FixedMath.One), causer);
        }
    }

    public override void SetBaseValue(long value, Entity causer) => Store(value < 0 ? 0 : Math.Min(value, _range.Value), causer);

    internal override void Initialize(long value, BaseAttr range)
    {
        base.Initialize(value, range);
        _range = range;
        range.ValueUpdateDelg += _onRangeChange;
    }

    internal override void Recycle()
    {
        _range.ValueUpdateDelg -= _onRangeChange;
        ObjectPool<DynamicAttr>.DefaultRecycle(this);
    }

    private void OnRangeChange(long oldMax, long newMax, Entity causer)
    {
        // The range already holds newMax here, so the clamp uses the new limit. At 50 of 100, a
        // rise to 150 adds 50 x 50 / 100 = 25, giving 75.
        long growth = oldMax == 0 ? 0 : FixedMath.FixDivSafe(FixedMath.FixMul(Value, newMax - oldMax), oldMax);
        SetBaseValue(Value + growth, causer);
    }
}
