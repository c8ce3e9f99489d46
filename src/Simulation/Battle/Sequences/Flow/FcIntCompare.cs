namespace Vexmoor.Simulation;

public sealed class FcIntCompareMeta : ConditionMeta
{
    /// <summary>The number on the left.</summary>
    public FsIntParam Val1 = FsIntParam.FromSlot(FsParamIndex.Param0);

    /// <summary>How they must compare.</summary>
    public ComparisonOperator Op = ComparisonOperator.Equal;

    /// <summary>The number on the right.</summary>
    public FsIntParam Val2 = new();
}

/// <summary>Compares two integers.</summary>
[ResMeta(typeof(FcIntCompareMeta))]
public sealed class FcIntCompare : ConditionClip<FcIntCompareMeta>
{
    protected override bool Test() => BattleCommon.Check(Meta.Op, Meta.Val1.GetInt(Param), Meta.Val2.GetInt(Param));
}
