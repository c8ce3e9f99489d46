/*
 * Keeps a base and running sums of modifiers, and stores a new value through Compose whenever one
 * of them changes. ChangeValue adds to one sum or, with inv, takes the amount off again, so
 * undoing needs the same param and amount that were applied. InvNormalAttr reuses these sums with
 * its own FactorOf and Compose.
 */
namespace Vexmoor.Simulation;

/// <summary>A value computed from sums of modifiers. Factors are summed as logarithms, so that each comes off exactly.</summary>
public class NormalAttr : BaseAttr
{
    private long _base;
    private long _baseAdd;
    private long _baseRatio;
    private long _add;
    private long _logProduct;
    private long _product;

    public override long BaseValue => _base;

    public override void ChangeValue(AttrParam param, long chgVal, Entity causer, bool inv)
    {
        int sign = inv ? -1 : 1;
        switch (param)
        {
            case AttrParam.Base:
                _baseAdd += sign * chgVal;
                break;
            case AttrParam.AddBaseRatio:
                _baseRatio += sign * chgVal;
                break;
            case AttrParam.Add1:
                _add += sign * chgVal;
                break;
            case AttrParam.AddRatio1:
                _logProduct += sign * FactorLog.Of(FactorOf(chgVal));
                _product = FixedMath.FixExp(_logProduct);
                break;
            default:
                return;
        }

        Recompute(causer);
    }

    public override void SetBaseValue(long value, Entity causer)
    {
        if (value == _base)
        {
            return;
        }

        _base = value;
        Recompute(causer);
    }

    internal override void Initialize(long value, BaseAttr range)
    {
        // A reused object still holds its old sums. Once they are cleared, Compose would yield the
        // value itself, so it goes to the base class without a Recompute.
        _base = value;
        _baseAdd = _baseRatio = _add = _logProduct = 0;
        _product = FixedMath.One;
        base.Initialize(value, range);
    }

    internal override void Recycle() => ObjectPool<NormalAttr>.DefaultRecycle(this);

    private protected virtual long FactorOf(long ratio) => FixedMath.One + ratio;

    /// <summary>
    /// Base 100, ratio sum 0.5, add 10 and one factor of 1.2 give (100 * 1.5 + 10) * 1.2 = 192. A
    /// ratio sum below -1 makes the base part 0 instead of turning its sign.
    /// </summary>
    private protected virtual long Compose(long basis, long ratio, long add, long product) =>
        FixedMath.FixMul(FixedMath.FixMul(basis, Math.Max(0, ratio)) + add, product);

    private void Recompute(Entity causer) => Store(Compose(_base + _baseAdd, _baseRatio + FixedMath.One, _add, _product), causer);
}
