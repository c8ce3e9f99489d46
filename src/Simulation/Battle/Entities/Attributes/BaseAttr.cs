namespace Vexmoor.Simulation;

/// <summary>One fixed-point value of an entity.</summary>
public abstract class BaseAttr
{
    /// <summary>Raised with the old value, the new value and the causer.</summary>
    public Callbacks<Action<long, long, Entity>> ValueUpdateDelg;

    public long Value { get; private protected set; }

    public abstract long BaseValue { get; }

    /// <summary>The value of the attribute that bounds this one; without one, the own value.</summary>
    public virtual long MaxValue => Value;

    public virtual long ValueRatio => FixedMath.One;

    /// <summary>Applies a modifier, or with <paramref name="inv"/> takes exactly that modifier off again.</summary>
    public abstract void ChangeValue(AttrParam param, long chgVal, Entity causer, bool inv);

    public abstract void SetBaseValue(long value, Entity causer);

    internal virtual void Initialize(long value, BaseAttr range)
    {
        Value = value;
        ValueUpdateDelg.Clear();
    }

    internal abstract void Recycle();

    private protected void Store(long value, Entity causer)
    {
        long old = Value;
        if (old == value)
        {
            return;
        }

        Value = value;
        ValueUpdateDelg.Invoke(old, value, causer);
    }
}
