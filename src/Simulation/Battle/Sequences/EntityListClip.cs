namespace Vexmoor.Simulation;

/// <summary>A clip that changes the entities of a run of slots and undoes it on those, whatever the slots hold by then.</summary>
public abstract class EntityListClip<TMeta> : FunctionClip<TMeta>
    where TMeta : class, new()
{
    /// <summary>One entry for each slot of the run; empty slots and entities that are gone read as null.</summary>
    protected PoolObjectHandleList<Entity> Subjects { get; } = new(PoolObjectHandleList<Entity>.DefaultCapacity);

    protected abstract FsParamIndex FirstSlot { get; }

    protected abstract FsIntParam SlotCount { get; }

    protected override void OnStart()
    {
        int count = Count(SlotCount);
        for (int i = 0; i < count && IsRunning; i++)
        {
            Entity entity = Param.GetEntity(FirstSlot + i);
            Subjects.Add(entity);
            if (entity != null)
            {
                Attach(entity, i);
            }
        }
    }

    protected override void OnStop()
    {
        for (int i = 0; i < Subjects.Count; i++)
        {
            if (Subjects[i] is { } entity)
            {
                Detach(entity, i);
            }
        }

        Subjects.FastClear();
    }

    protected abstract void Attach(Entity entity, int index);

    protected abstract void Detach(Entity entity, int index);
}

/// <summary>The run of slots that a list clip works on.</summary>
public abstract class EntityListMeta
{
    /// <summary>The first entity's slot.</summary>
    public FsParamIndex OwnerIndex;

    /// <summary>How many entities.</summary>
    public FsIntParam Cnt = new(1);
}
