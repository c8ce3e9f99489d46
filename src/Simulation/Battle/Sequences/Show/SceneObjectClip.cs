namespace Vexmoor.Simulation;

public abstract class SceneObjectMeta : EffectPlaceMeta
{
    [NoEffect] public FsParamIndex ColorIndex = FsParamIndex.Invalid;

    /// <summary>The scene-object slot that holds it while it exists; -1 for none.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Invalid;
}

/// <summary>A clip that owns a scene object, from the first moment of its run at which the board is shown until its stop.</summary>
public abstract class SceneObjectClip<TMeta> : FunctionClip<TMeta>
    where TMeta : SceneObjectMeta, new()
{
    private IEffectObject _object;
    private bool _created;

    protected virtual bool CanCreate => true;

    protected sealed override void Warmup(TMeta meta, uint skinId) => Warmupper.WarmupArtRes(meta.EffectRes, skinId);

    protected sealed override void OnStart() => OnUpdate(0);

    protected sealed override void OnUpdate(int timeMs)
    {
        if (!Area.ArtBase.Visible)
        {
            return;
        }

        if (!_created && CanCreate)
        {
            _created = true;
            _object = Create();
            Param.SetGameObject(Meta.StoreIndex, _object);
        }

        if (_object != null)
        {
            Refresh(_object);
        }
    }

    protected sealed override void OnStop()
    {
        if (_created)
        {
            _created = false;
            Param.SetGameObject(Meta.StoreIndex, null);
            _object?.Release();
            _object = null;
        }
    }

    /// <summary>Null when there is no such template; that is not tried again.</summary>
    protected abstract IEffectObject? Create();

    protected abstract void Refresh(IEffectObject sceneObject);
}
