namespace Vexmoor.Simulation;

public sealed class FcFixedNumberCompareMeta : ConditionMeta
{
    /// <summary>The number on the left.</summary>
    public FsLengthParam Val1 = FsLengthParam.FromSlot(FsParamIndex.Param0);

    /// <summary>How they must compare.</summary>
    public ComparisonOperator Op = ComparisonOperator.Equal;

    /// <summary>The number on the right.</summary>
    public FsLengthParam Val2 = new();
}

/// <summary>Compares two fixed-point numbers.</summary>
[ResMeta(typeof(FcFixedNumberCompareMeta))]
public sealed class FcFixedNumberCompare : ConditionClip<FcFixedNumberCompareMeta>
{
    protected override bool Test() => BattleCommon.Check(Meta.Op, Meta.Val1.GetLength(Param), Meta.Val2.GetLength(Param));
}
