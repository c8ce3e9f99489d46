namespace Vexmoor.Simulation;

public sealed class FcMoveGameObjectMeta
{
    /// <summary>The scene-object slot.</summary>
    public FsParamIndex GoIndex;

    /// <summary>Where the way begins.</summary>
    public FsVecParam Start = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>Where it ends; both ends may move.</summary>
    public FsVecParam End = FsVecParam.PositionOf(FsParamIndex.Param1);
}

/// <summary>Glides the scene object of a slot from one point to another over the clip's time.</summary>
[ResMeta(typeof(FcMoveGameObjectMeta))]
public sealed class FcMoveGameObject : FunctionClip<FcMoveGameObjectMeta>, IPresentationUpdator
{
    // The goal jumps once a logic frame; the object trails it, keeping this share of the gap over each thirtieth of a second.
    private const float GapKept = 0.7f;
    private const float StepsPerSecond = 30;

    private IEffectObject Moved => Param.GetGameObject(Meta.GoIndex);

    public void UpdatePresentation(float deltaSeconds) => Moved?.MoveTowards(
        Vector2d.Lerp(Meta.Start.GetVec(Param), Meta.End.GetVec(Param), CurrentTimeRatio),
        1 - MathF.Pow(GapKept, deltaSeconds * StepsPerSecond));

    protected override void OnStart()
    {
        Moved?.MoveTowards(Meta.Start.GetVec(Param), 1);
        Area.ArtBase.AddPresentationUpdator(this);
    }

    protected override void OnStop()
    {
        Area.ArtBase.RemovePresentationUpdator(this);
        Moved?.MoveTowards(Meta.End.GetVec(Param), 1);
    }
}
