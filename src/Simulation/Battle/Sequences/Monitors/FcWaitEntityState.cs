namespace Vexmoor.Simulation;

public sealed class FcWaitEntityStateMeta : IWaitMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Index = FsParamIndex.Invalid;

    /// <summary>What is asked about it.</summary>
    public EntityCheckType CheckType;

    /// <summary>The answer waited for. An entity that is gone answers false to everything.</summary>
    public bool Value = true;

    /// <summary>What is done when the answer comes.</summary>
    public FsAction Success = new();

    /// <summary>What is done when the clip stops without it.</summary>
    public FsAction Fail = new();

    FsAction IWaitMeta.OnSuccess => Success;

    FsAction IWaitMeta.OnFailure => Fail;
}

/// <summary>Waits until an entity exists, lives or is enabled, or the opposite. Only a success at the start ends the clip early.</summary>
[ResMeta(typeof(FcWaitEntityStateMeta))]
public sealed class FcWaitEntityState : WaitClip<FcWaitEntityStateMeta>
{
    private readonly Action<Entity> _onDestroyed;
    private readonly Action<ComUnit, UnitState, UnitState> _onUnitState;
    private readonly Action<bool> _onEnabled;
    private PoolObjectHandle<Entity> _watched;

    public FcWaitEntityState()
    {
        _onDestroyed = _ => Test(finish: false);
        _onUnitState = (_, _, _) => Test(finish: false);
        _onEnabled = _ => Test(finish: false);
    }

    protected override void BeginWaiting()
    {
        Entity entity = Param.GetEntity(Meta.Index);
        _watched = entity;
        switch (Meta.CheckType)
        {
            case EntityCheckType.Valid when entity != null:
                entity.DestroyCallback += _onDestroyed;
                break;
            case EntityCheckType.Alive when entity?.Unit != null:
                entity.Unit.UnitStateChangeCallback += _onUnitState;
                break;
            case EntityCheckType.Enable when entity != null:
                entity.Trans.StateChangeCallback += _onEnabled;
                break;
        }

        Test(finish: true);
    }

    protected override void EndWaiting()
    {
        Entity entity = _watched.Value;
        _watched = default;
        switch (Meta.CheckType)
        {
            case EntityCheckType.Valid when entity != null:
                entity.DestroyCallback -= _onDestroyed;
                break;
            case EntityCheckType.Alive when entity?.Unit != null:
                entity.Unit.UnitStateChangeCallback -= _onUnitState;
                break;
            case EntityCheckType.Enable when entity?.Trans != null:
                entity.Trans.StateChangeCallback -= _onEnabled;
                break;
        }
    }

    private void Test(bool finish)
    {
        if (IsWaiting && (_watched.Value is { Destroyed: false } entity && Meta.CheckType.Holds(entity)) == Meta.Value)
        {
            Succeed(finish);
        }
    }
}
