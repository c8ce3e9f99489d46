namespace Vexmoor.Simulation;

public sealed class FcMonitorNewEntityMeta
{
    /// <summary>The slot of the entity from which the filters look, and which runs the functions.</summary>
    public FsParamIndex Executer;

    /// <summary>What a new entity must pass.</summary>
    public TargetFilterRes[] Filter;

    /// <summary>What is done to it.</summary>
    public FunctionRes[] Funcs;
}

/// <summary>Runs functions on every entity that appears in the area and passes filters.</summary>
[ResMeta(typeof(FcMonitorNewEntityMeta))]
public sealed class FcMonitorNewEntity : FunctionClip<FcMonitorNewEntityMeta>
{
    private readonly Action<Entity> _onCreated;

    public FcMonitorNewEntity() => _onCreated = OnCreated;

    protected override void OnStart() => Area.EntityMgr.EntityCreateCallback += _onCreated;

    protected override void OnStop() => Area.EntityMgr.EntityCreateCallback -= _onCreated;

    private void OnCreated(Entity entity)
    {
        if (IsRunning && Param.GetEntity(Meta.Executer) is { } executer && TargetFilter.Check(Meta.Filter, Area, executer, entity))
        {
            Function.ExecFunction(Meta.Funcs, Area, executer, entity);
        }
    }
}
