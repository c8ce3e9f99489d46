namespace Vexmoor.Simulation;

public sealed class FcHeightPosCtrlMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex OwnerIndex;

    /// <summary>From the share of the clip's time to the height above the ground, in cells.</summary>
    public CurveLine Curve = new();

    /// <summary>A factor on the height.</summary>
    public FsLengthParam Mul = new(FixedMath.One);
}

/// <summary>Lifts an entity along a curve over the clip's time and puts it back on the ground.</summary>
[ResMeta(typeof(FcHeightPosCtrlMeta))]
public sealed class FcHeightPosCtrl : EntityClip<FcHeightPosCtrlMeta>
{
    protected override FsParamIndex Slot => Meta.OwnerIndex;

    protected override void Attach(Entity entity) => OnUpdate(0);

    protected override void OnUpdate(int timeMs)
    {
        if (Subject is { } entity)
        {
            entity.Trans.HeightPos = FixedMath.FixMul(Meta.Curve.Evaluate(GetTimeRatio(timeMs)), Meta.Mul.GetLength(Param));
        }
    }

    protected override void Detach(Entity entity) => entity.Trans.HeightPos = 0;
}
