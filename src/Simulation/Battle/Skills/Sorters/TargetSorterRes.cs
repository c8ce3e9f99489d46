namespace Vexmoor.Simulation;

public enum TargetSortType
{
    /// <summary>The lowest key wins.</summary>
    Min,

    /// <summary>The highest key wins.</summary>
    Max,
}

/// <summary>A configured sorter; without a class every key is 0.</summary>
[SerializableMeta(typeof(TargetSorter))]
public class TargetSorterRes : SharedClassRes<TargetSorter>
{
    public TargetSorter? SorterInstance => Instance;

    public long GetSortKey(Entity src, Entity target) => SorterInstance?.GetSortKey(this, src, target) ?? 0;
}

/// <summary>A sorter as one term of a combined key.</summary>
public sealed class TargetSorterWeightRes : TargetSorterRes
{
    /// <summary>Added to the key, after the factor.</summary>
    [FixedNumber] public long WBase;

    /// <summary>A factor on the key.</summary>
    [FixedNumber] public long WMul = FixedMath.One;

    public long GetSortKeyWithWeight(Entity src, Entity target) => WBase + FixedMath.FixMul(WMul, GetSortKey(src, target));
}
