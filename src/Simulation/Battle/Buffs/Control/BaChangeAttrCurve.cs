namespace Vexmoor.Simulation;

/// <summary>What a curve takes as the time.</summary>
public enum CurveEvaluateMode
{
    /// <summary>The share of the buff's time that has passed.</summary>
    LastTimeRatio,

    /// <summary>The share that is left.</summary>
    LeftTimeRatio,

    /// <summary>The seconds that have passed.</summary>
    LastTime,
}

public sealed class BaChangeAttrCurveMeta
{
    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>To which term of the attribute the value is added.</summary>
    public AttrParam ChangeParam;

    /// <summary>What is added, against the time.</summary>
    public CurveLine Curve = new();

    /// <summary>What the curve takes as the time.</summary>
    public CurveEvaluateMode Mode;
}

/// <summary>Changes one of the owner's attributes by a value that follows a curve over the buff's life.</summary>
[ResMeta(typeof(BaChangeAttrCurveMeta))]
public sealed class BaChangeAttrCurve : BuffAction<BaChangeAttrCurveMeta>
{
    private long _applied;

    public override BuffActionFlag Flag => BaChangeAttr.FlagOfChange(Meta.AttrType, Buff);

    public override bool NeedUpdateFrame => true;

    public override void UpdateFrame()
    {
        Change(undo: true);
        Apply(Meta.Mode switch
        {
            CurveEvaluateMode.LastTimeRatio => FixedMath.FixDiv(Buff.LastTimeMs, Buff.LifeTimeMs),
            CurveEvaluateMode.LeftTimeRatio => FixedMath.FixDiv(Buff.LeftTimeMs, Buff.LifeTimeMs),
            CurveEvaluateMode.LastTime => Buff.LastTimeMs * 1000L,
            _ => 0,
        });
    }

    protected override void OnStart() => Apply(0);

    protected override void OnStop() => Change(undo: true);

    private void Apply(long input)
    {
        _applied = Meta.Curve.Evaluate(input);
        Change(undo: false);
    }

    private void Change(bool undo) => Owner.Attr.ChangeAttr(Meta.AttrType, Meta.ChangeParam, _applied, Buff.MainSource, undo);
}
