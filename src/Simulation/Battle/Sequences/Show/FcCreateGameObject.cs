namespace Vexmoor.Simulation;

public sealed class FcCreateGameObjectMeta : SceneObjectMeta
{
    /// <summary>Wait until the template has been loaded in the background.</summary>
    public bool Async = true;

    /// <summary>With what its size changes.</summary>
    public EffectScaleMode ScaleMode;

    /// <summary>A factor on its depth alone. None: the same as Scale.</summary>
    public FsLengthParam ScaleZ = new(FixedMath.One) { Type = LengthParamType.None };

    /// <summary>Where it faces. None leaves it as it is.</summary>
    public FsDirParam Dir = new() { Type = DirParamType.FixedDir };

    /// <summary>Read the direction anew in every frame.</summary>
    public bool DynDir;
}

/// <summary>Shows a scene object while it runs.</summary>
[ResMeta(typeof(FcCreateGameObjectMeta))]
public sealed class FcCreateGameObject : SceneObjectClip<FcCreateGameObjectMeta>
{
    protected override bool CanCreate => !Meta.Async || Area.ArtBase.PrepareEffect(Meta.EffectRes, Sequnece.SkinId);

    protected override IEffectObject Create()
    {
        long? depthScale = Meta.ScaleZ.Type == LengthParamType.None ? null : Meta.ScaleZ.GetLength(Param);
        EffectPlacement placement = Meta.GetPlacement(Param, Meta.ScaleMode);
        IEffectObject sceneObject = Area.ArtBase.CreateEffect(Meta.EffectRes, Sequnece.SkinId, placement, depthScale);
        Turn(sceneObject);
        return sceneObject;
    }

    protected override void Refresh(IEffectObject sceneObject)
    {
        if (Meta.DynDir)
        {
            Turn(sceneObject);
        }
    }

    private void Turn(IEffectObject sceneObject)
    {
        if (Meta.Dir.Type != DirParamType.None)
        {
            sceneObject?.SetFacing(Meta.Dir.GetAngle(Param));
        }
    }
}
