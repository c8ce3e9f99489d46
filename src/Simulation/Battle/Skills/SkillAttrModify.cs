namespace Vexmoor.Simulation;

public enum SkillAttrType
{
    /// <summary>How far the skill reaches, in cells.</summary>
    CastDistance,

    /// <summary>The radius that its sequence gets.</summary>
    CastRadius,

    /// <summary>The angle that its sequence gets.</summary>
    CastAngle,

    /// <summary>The height that its sequence gets.</summary>
    CastHeight,

    /// <summary>The count that its sequence gets.</summary>
    CastCount,

    /// <summary>A factor on the cooldown.</summary>
    CdRatio,

    /// <summary>How many charges it holds.</summary>
    MaxStoreCount,

    Count,
}

public enum SkillAttrModifyType
{
    /// <summary>The value is added.</summary>
    Add1,

    /// <summary>The value is a factor.</summary>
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
