namespace Vexmoor.Simulation;

public abstract class EntitySortMeta : FunctionClipTickMeta
{
    /// <summary>How many slots are sorted.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The first entity slot that gets them in order; -1 stores none.</summary>
    public FsParamIndex StoreIndex = FsParamIndex.Param1;
}

/// <summary>A clip that sorts a run of entity slots, empty ones included, by ascending key; equals keep their order.</summary>
public abstract class EntitySortClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : EntitySortMeta, new()
{
    [field: ThreadStatic]
    private static long[] Keys => field ??= new long[FunctionSeqManager.MaxCount];

    [field: ThreadStatic]
    private static Entity[] Entities => field ??= new Entity[FunctionSeqManager.MaxCount];

    protected abstract FsParamIndex FirstSlot { get; }

    public sealed override void OnTick()
    {
        int count = Math.Max(Count(Meta.Cnt), 0);
        long[] keys = Keys;
        Entity[] entities = Entities;
        for (int i = 0; i < count; i++)
        {
            entities[i] = Param.GetEntity(FirstSlot + i);
            keys[i] = GetKey(entities[i]);
        }

        InsertionSorter.InsertionSort(keys, entities, 0, count);
        OnSorted(keys.AsSpan(0, count));
        for (int i = 0; Meta.StoreIndex != FsParamIndex.Invalid && i < count; i++)
        {
            Param.SetEntity(Meta.StoreIndex + i, entities[i]);
        }

        Array.Clear(entities, 0, count);
    }

    protected abstract long GetKey(Entity entity);

    protected virtual void OnSorted(ReadOnlySpan<long> keys)
    {
    }
}
