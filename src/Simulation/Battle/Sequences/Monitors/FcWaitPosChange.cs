/*
 * Hooks a handler to the entity's transform at the start, succeeds on the first move that the mask
 * lets through, and unhooks it at the stop.
 */
namespace Vexmoor.Simulation;

public sealed class FcWaitPosChangeMeta : WaitMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The kinds of move that count; none means all.</summary>
    public TransformType Mask;
}

/// <summary>Waits until an entity is moved; fails at once without one.</summary>
[ResMeta(typeof(FcWaitPosChangeMeta))]
public sealed class FcWaitPosChange : WaitClip<FcWaitPosChangeMeta>
{
    private readonly Action<Vector2d, Vector2d, TransformType, object> _onMove;
    /// <summary>
    /// Kept so that the stop unhooks the transform that was hooked, even if the slot holds another
    /// entity by then.
    /// </summary>
    private PoolObjectHandle<ComTransform> _watched;

    public FcWaitPosChange() => _onMove = OnMove;

    protected override void BeginWaiting()
    {
        _watched = Param.GetEntity(Meta.Ent)?.Trans;
        if (_watched.Value is { } transform)
        {
            transform.PosChangeDelg += _onMove;
        }
        else
        {
            Finish();
        }
    }

    protected override void EndWaiting()
    {
        if (_watched.Value is { } transform)
        {
            transform.PosChangeDelg -= _onMove;
        }
    }

    private void OnMove(Vector2d pos, Vector2d delta, TransformType type, object causer)
    {
        // IsWaiting is already false while the success action runs, so a move made by that action
        // can't succeed a second time.
        if (IsWaiting && (Meta.Mask == 0 || (Meta.Mask & type) != 0))
        {
            Succeed();
        }
    }
}
