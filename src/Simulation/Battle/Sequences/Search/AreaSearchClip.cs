namespace Vexmoor.Simulation;

public abstract class AreaSearchMeta : EntitySearchMeta
{
    /// <summary>The middle of the search.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>The layers that are searched; without any, nothing is found.</summary>
    public PhysicsLayer Mask;

    /// <summary>The slot of an entity that is left out; -1 is nobody.</summary>
    public FsParamIndex Ignore = FsParamIndex.Invalid;

    /// <summary>How many are wanted, and so how many slots are filled; those that are left over become empty.</summary>
    public FsIntParam Cnt = new(10);

    /// <summary>The number slot that gets how many were found.</summary>
    public FsParamIndex CntStoreIndex = FsParamIndex.Invalid;
}

/// <summary>A clip that fills a run of slots with the entities in a shape, chosen at random when there are too many.</summary>
public abstract class AreaSearchClip<TMeta> : FunctionClipTick<TMeta>
    where TMeta : AreaSearchMeta, new()
{
    public sealed override void OnTick()
    {
        if (Meta.StoreIndex < 0)
        {
            return;
        }

        List<Entity> found = Query(Meta.Pos.GetVec(Param), Meta.Radius.GetLength(Param), (uint)Meta.Mask);
        KeepAccepted(found);
        int wanted = Count(Meta.Cnt);
        if (wanted < found.Count)
        {
            NearbyUnits.Shuffle(found, wanted, Area.Random);
        }

        for (int i = 0; i < wanted; i++)
        {
            Param.SetEntity(Meta.StoreIndex + i, i < found.Count ? found[i] : null);
        }

        Param.SetLong(Meta.CntStoreIndex, Math.Min(wanted, found.Count));
        found.RecycleToObjectPool();
    }

    protected abstract List<Entity> Query(Vector2d pos, long radius, uint mask);

    // After the query and not inside it: filters may ask the collision world themselves, and it would then list some twice.
    private void KeepAccepted(List<Entity> found)
    {
        Entity ignored = Param.GetEntity(Meta.Ignore);
        int kept = 0;
        for (int i = 0; i < found.Count; i++)
        {
            if (found[i] != ignored && Meta.Accepts(this, found[i]))
            {
                found[kept++] = found[i];
            }
        }

        found.RemoveRange(kept, found.Count - kept);
    }
}
