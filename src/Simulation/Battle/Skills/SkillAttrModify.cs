namespace Vexmoor.Simulation;

public enum SkillAttrType
{
    CastDistance,
    CastRadius,
    CastAngle,
    CastHeight,
    CastCount,
    CdRatio,
    MaxStoreCount,
    Count,
}

public enum SkillAttrModifyType
{
    Add1,
    Mul1,
}

/// <summary>One change of a skill attribute. The two counts are plain integers: a raw 1 adds one.</summary>
public sealed class SkillAttrModifyInfo
{
    /// <summary>The attribute.</summary>
    public SkillAttrType Attr;

    /// <summary>Whether ChgVal is added or is a factor.</summary>
    public SkillAttrModifyType Mt = SkillAttrModifyType.Mul1;

    /// <summary>By how much.</summary>
    [FixedNumber, FixedRad] public long ChgVal;
}

/// <summary>A skill attribute. Factors are summed as logarithms, so that changes can be undone exactly and in any order.</summary>
public struct SkillAttrModify()
{
    private long _base;
    private long _add1;
    private long _mul1 = FixedMath.One;
    private long _mul1Log;

    public readonly long Value => GetValue(_base);

    public readonly long GetValue(long baseValue) => FixedMath.FixMul(_mul1, baseValue + _add1);

    public void SetBaseVal(long value) => _base = value;

    /// <summary>A negative factor divides by its magnitude.</summary>
    public void ChangeValue(SkillAttrModifyType param, long value, bool inv)
    {
        if (param == SkillAttrModifyType.Add1)
        {
            _add1 += inv ? -value : value;
        }
        else if (param == SkillAttrModifyType.Mul1)
        {
            long log = FactorLog.Of(value);
            _mul1Log += inv ? -log : log;
            _mul1 = FixedMath.FixExp(_mul1Log);
        }
    }
}
