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
    public AttrCurve[] Curves = [];
}

public sealed class AttrCurve
{
    public int TimeMs = 1000;
    public AttrType AttrType;
    public AttrParam AttrParam = AttrParam.AddRatio1;
    [FixedNumber] public long StartVal;
    [FixedNumber] public long EndVal = FixedMath.One;

    /// <summary>Without one the value runs evenly.</summary>
    public CurveLine Curve;
}
