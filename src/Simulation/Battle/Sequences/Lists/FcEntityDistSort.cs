namespace Vexmoor.Simulation;

public sealed class FcEntityDistSortMeta : EntitySortMeta
{
    /// <summary>The first slot of the run.</summary>
    public FsParamIndex Tgt = FsParamIndex.Param1;

    /// <summary>The point from which distances are measured.</summary>
    public FsVecParam Pos = FsVecParam.PositionOf(FsParamIndex.Param0);

    /// <summary>Whether the nearest comes first.</summary>
    public bool Asc = true;
}

/// <summary>Sorts entities by their distance from a point; an empty slot counts as infinitely far.</summary>
[ResMeta(typeof(FcEntityDistSortMeta))]
public sealed class FcEntityDistSort : EntitySortClip<FcEntityDistSortMeta>
{
    protected override FsParamIndex FirstSlot => Meta.Tgt;

    protected override long GetKey(Entity entity)
    {
        long distance = entity?.Trans.Pos.SqrDistance(Meta.Pos.GetVec(Param)) ?? long.MaxValue;
        return Meta.Asc ? distance : -distance;
    }
}
