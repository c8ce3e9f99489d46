namespace Vexmoor.Simulation;

/// <summary>Drives modifiers of the own attributes along curves. Time counts from the entity's creation, also while disabled.</summary>
[ResMeta(typeof(ResAttrCurve))]
public sealed class ComAttrCurve : UpdatingCom<ResAttrCurve>
{
    private int _startFrame;
    private int _appliedFrame;

    public override void UpdateFrame()
    {
        int frame = BattleArea.CurrentFrame - _startFrame;
        foreach (AttrCurve curve in Meta.Curves)
        {
            if (Progress(curve, frame) == Progress(curve, _appliedFrame))
            {
                continue;
            }

            Apply(curve, _appliedFrame, undo: true);
            Apply(curve, frame, undo: false);
        }

        _appliedFrame = frame;
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        _startFrame = BattleArea.CurrentFrame;
        _appliedFrame = 0;
        foreach (AttrCurve curve in Meta.Curves)
        {
            Apply(curve, 0, undo: false);
        }
    }

    protected override void OnUninitialize()
    {
        foreach (AttrCurve curve in Meta.Curves)
        {
            Apply(curve, _appliedFrame, undo: true);
        }
    }

    private long Progress(AttrCurve curve, int frame) =>
        Math.Min(FixedMath.One, FixedMath.FixDiv((long)frame * BattleArea.MsPerFrame, curve.TimeMs));

    private void Apply(AttrCurve curve, int frame, bool undo)
    {
        long progress = Progress(curve, frame);
        long value = FixedMath.FixLerp(curve.StartVal, curve.EndVal, curve.Curve?.Evaluate(progress) ?? progress);
        Entity.Attr.ChangeAttr(curve.AttrType, curve.AttrParam, value, Entity, undo);
    }
}

public sealed class ResAttrCurve
{
    /// <summary>The attributes that change, each along a curve of its own.</summary>
    public AttrCurve[] Curves = [];
}

/// <summary>An attribute that goes from one value to another.</summary>
public sealed class AttrCurve
{
    /// <summary>How long that takes.</summary>
    public int TimeMs = 1000;

    /// <summary>The attribute.</summary>
    public AttrType AttrType;

    /// <summary>To which term of the attribute the value is added.</summary>
    public AttrParam AttrParam = AttrParam.AddRatio1;

    /// <summary>What is added at the beginning.</summary>
    [FixedNumber] public long StartVal;

    /// <summary>What is added at the end and from then on.</summary>
    [FixedNumber] public long EndVal = FixedMath.One;

    /// <summary>The share of the way against the share of the time. Without one the value runs evenly.</summary>
    public CurveLine Curve;
}
