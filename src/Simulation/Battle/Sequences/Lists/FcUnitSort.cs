namespace Vexmoor.Simulation;

public sealed class FcUnitSortMeta : EntitySortMeta
{
    /// <summary>The first slot of the run.</summary>
    public FsParamIndex Source = FsParamIndex.Param1;

    /// <summary>The kinds of unit, in the order wanted.</summary>
    public UnitTypeFlag[] SortTyps = [];

    /// <summary>The first of the long slots that get the count of each kind, and last that of all the rest.</summary>
    public FsParamIndex CntStoreIndex = FsParamIndex.Invalid;
}

/// <summary>Sorts entities into a given order of unit kinds, the rest last.</summary>
[ResMeta(typeof(FcUnitSortMeta))]
public sealed class FcUnitSort : EntitySortClip<FcUnitSortMeta>
{
    protected override FsParamIndex FirstSlot => Meta.Source;

    protected override long GetKey(Entity entity)
    {
        int place = 0;
        while (place < Meta.SortTyps.Length && !BattleCommon.Check(Meta.SortTyps[place], entity))
        {
            place++;
        }

        return place;
    }

    protected override void OnSorted(ReadOnlySpan<long> keys)
    {
        for (int place = 0; Meta.CntStoreIndex != FsParamIndex.Invalid && place <= Meta.SortTyps.Length; place++)
        {
            Param.SetLong(Meta.CntStoreIndex + place, keys.Count(place));
        }
    }
}
