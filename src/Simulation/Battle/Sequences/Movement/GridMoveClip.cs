namespace Vexmoor.Simulation;

public abstract class GridMoveMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The cell's slot.</summary>
    public FsParamIndex GridEnt = FsParamIndex.Param1;

    [NoEffect] public FsParamIndex StorePos = FsParamIndex.Invalid;
}

/// <summary>
/// A clip that takes a cell for an entity at once and carries the entity there over its time. When the cell cannot be taken the clip
/// ends at once, which puts the entity on the cell's position without occupying it.
/// </summary>
public abstract class GridMoveClip<TMeta> : FunctionClip<TMeta>
    where TMeta : GridMoveMeta, new()
{
    private PoolObjectHandle<Entity> _mover;
    private Vector2d _startPos;
    private Vector2d _endPos;

    protected sealed override void OnStart()
    {
        _mover = Param.GetEntity(Meta.Ent);
        if (_mover.Value is not { } mover || !TryOccupy(mover))
        {
            Finish();
        }
    }

    protected sealed override void OnUpdate(int timeMs)
    {
        if (_mover.Value is { } mover)
        {
            mover.Trans.SetPosition(Vector2d.Lerp(_startPos, _endPos, GetTimeRatio(timeMs)), TransformType.Move, null);
            UpdateHeight(mover.Trans, DurationMs - timeMs);
        }
        else
        {
            Finish();
        }
    }

    protected sealed override void OnStop()
    {
        if (_mover.Value is { } mover)
        {
            UpdateHeight(mover.Trans, 0);
            mover.Trans.SetPosition(_endPos, TransformType.Move, null);
        }
    }

    protected virtual void UpdateHeight(ComTransform transform, int leftMs)
    {
    }

    private bool TryOccupy(Entity mover)
    {
        Entity cell = Param.GetEntity(Meta.GridEnt);
        _startPos = mover.Trans.Pos;
        _endPos = cell?.Trans.Pos ?? _startPos;
        if (cell?.GetComponent<ComGrid>() is not { OccupyEntity: null } grid || mover.GetComponent<ComGridOccupy>() is not { } occupier)
        {
            return false;
        }

        occupier.Occupy(grid);
        return true;
    }
}
