namespace Vexmoor.Simulation;

/// <summary>A clip that changes one entity while it runs and undoes it on that same entity, whatever its slot holds by then.</summary>
public abstract class EntityClip<TMeta> : FunctionClip<TMeta>
    where TMeta : class, new()
{
    private PoolObjectHandle<Entity> _subject;

    /// <summary>The entity found at the start; null once it is gone or the clip has stopped.</summary>
    protected Entity? Subject => _subject.Value;

    protected abstract FsParamIndex Slot { get; }

    protected override void OnStart()
    {
        _subject = Param.GetEntity(Slot);
        if (Subject is { } entity)
        {
            Attach(entity);
        }
    }

    protected override void OnStop()
    {
        Entity entity = Subject;
        _subject = default;
        if (entity != null)
        {
            Detach(entity);
        }
    }

    protected abstract void Attach(Entity entity);

    protected virtual void Detach(Entity entity)
    {
    }
}
