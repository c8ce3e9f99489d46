namespace Vexmoor.Simulation;

/// <summary>Which effect a clip shows, and where.</summary>
public abstract class EffectPlaceMeta
{
    /// <summary>The effect's key, such as Effect/state-stun.</summary>
    [ResourcePath] public string EffectRes;

    /// <summary>Where it is shown.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>What the place of an entity means: the ground, its figure, or going along with that.</summary>
    public EffectPosMode PosMode = EffectPosMode.BodyPos;

    /// <summary>Where on the figure, if it is shown at one.</summary>
    public EffectAttachPos AttachPos;

    /// <summary>How high above that, in cells.</summary>
    public FsLengthParam HeightOffset = new();

    /// <summary>A factor on its size.</summary>
    public FsLengthParam Scale = new(FixedMath.One);

    /// <summary>Whether the position is that of an entity, and its slot is empty.</summary>
    public bool LacksEntity(FsParam param) => Pos.Type == VecParamType.SelectedEntityPos && Pos.GetEntity(param) == null;

    /// <summary>An entity that is missing puts the effect at the board's origin.</summary>
    public EffectPlacement GetPlacement(FsParam param, EffectScaleMode? scaleMode)
    {
        var placement = new EffectPlacement { Scale = Scale.GetLength(param) };
        if (LacksEntity(param))
        {
            return placement;
        }

        bool anchored = Pos.Type == VecParamType.SelectedEntityPos && PosMode != EffectPosMode.GroundPos;
        return placement with
        {
            Anchor = anchored ? Pos.GetEntity(param).Performer : null,
            Attached = anchored && PosMode == EffectPosMode.Attach,
            AttachPos = AttachPos,
            Pos = Pos.GetVec(param),
            Height = HeightOffset.GetLength(param),
            ScaleMode = scaleMode,
        };
    }
}
