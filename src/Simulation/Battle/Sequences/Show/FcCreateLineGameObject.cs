namespace Vexmoor.Simulation;

public sealed class FcCreateLineGameObjectMeta : SceneObjectMeta
{
    /// <summary>Where the lines end.</summary>
    public FsVecParam TgtPos = FsVecParam.PositionOf(FsParamIndex.Param1);
}

/// <summary>Shows, while it runs, a scene object whose lines reach to a target; both ends follow.</summary>
[ResMeta(typeof(FcCreateLineGameObjectMeta))]
public sealed class FcCreateLineGameObject : SceneObjectClip<FcCreateLineGameObjectMeta>
{
    protected override IEffectObject? Create() =>
        Area.ArtBase.CreateEffect(Meta.EffectRes, Sequnece.SkinId, Meta.GetPlacement(Param, null), null);

    protected override void Refresh(IEffectObject sceneObject)
    {
        if (!Meta.LacksEntity(Param))
        {
            sceneObject.Place(Meta.GetPlacement(Param, null));
        }

        sceneObject.AimLines(Meta.TgtPos.GetVec(Param));
    }
}
