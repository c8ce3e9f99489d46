namespace Vexmoor.Simulation;

public sealed class FcCopyTransformChangeMeta
{
    /// <summary>The slot of the entity that copies.</summary>
    public FsParamIndex Ent = FsParamIndex.Invalid;

    /// <summary>The slot of the entity whose moves are copied.</summary>
    public FsParamIndex Tgt = FsParamIndex.Invalid;

    /// <summary>The kinds of move that are copied. Copies count as Effect: two that copy each other leave that out.</summary>
    public TransformType TransType = TransformType.All;
}

/// <summary>Moves an entity by whatever another is moved.</summary>
[ResMeta(typeof(FcCopyTransformChangeMeta))]
public sealed class FcCopyTransformChange : EntityClip<FcCopyTransformChangeMeta>
{
    private readonly Action<Vector2d, Vector2d, TransformType, object> _onPosChange;
    private PoolObjectHandle<Entity> _copier;

    public FcCopyTransformChange() => _onPosChange = OnPosChange;

    protected override FsParamIndex Slot => Meta.Tgt;

    protected override void Attach(Entity entity)
    {
        _copier = Param.GetEntity(Meta.Ent);
        entity.Trans.PosChangeDelg += _onPosChange;
    }

    protected override void Detach(Entity entity) => entity.Trans.PosChangeDelg -= _onPosChange;

    private void OnPosChange(Vector2d pos, Vector2d delta, TransformType type, object causer)
    {
        if (IsRunning && (type & Meta.TransType) != 0 && _copier.Value is { } copier && Area.TryEnterNested())
        {
            copier.Trans.ChangePosition(delta, TransformType.Effect, copier);
            Area.ExitNested();
        }
    }
}
