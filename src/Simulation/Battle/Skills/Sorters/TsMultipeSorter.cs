/*
 * Folds the weighted keys of several sorters into one, from left to right, by sum, product,
 * maximum or minimum.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// The range check in GetSortKey relies on Sum being first and Min last.
/// </summary>
public enum MultipleSortType
{
    Sum,
    Mul,
    Max,
    Min,
}

public sealed class TsMultipeSorterMeta
{
    /// <summary>How the keys are combined.</summary>
    public MultipleSortType SortType = MultipleSortType.Mul;

    /// <summary>The sorters.</summary>
    public TargetSorterWeightRes[] Sorters = [];
}

/// <summary>Combines the weighted keys of several sorters.</summary>
[ResMeta(typeof(TsMultipeSorterMeta))]
public sealed class TsMultipeSorter : TargetSorter<TsMultipeSorterMeta>
{
    protected override long GetSortKey(TsMultipeSorterMeta meta, Entity src, Entity target)
    {
        if (meta.Sorters.Length == 0 || meta.SortType is < MultipleSortType.Sum or > MultipleSortType.Min)
        {
            return 0;
        }

        // Starting from the first key avoids a neutral value: a product begun at 0 would stay 0.
        // Keys 2 and 3 give 5 as Sum and 6 as Mul.
        long key = meta.Sorters[0].GetSortKeyWithWeight(src, target);
        for (int i = 1; i < meta.Sorters.Length; i++)
        {
            long next = meta.Sorters[i].GetSortKeyWithWeight(src, target);
            key = meta.SortType switch
            {
                MultipleSortType.Sum => key + next,
                MultipleSortType.Mul => FixedMath.FixMul(key, next),
                MultipleSortType.Max => Math.Max(key, next),
                _ => Math.Min(key, next),
            };
        }
        return key;
    }
}
