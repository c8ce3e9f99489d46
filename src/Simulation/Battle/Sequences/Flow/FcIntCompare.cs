namespace Vexmoor.Simulation;

public sealed class FcIntCompareMeta : ConditionMeta
{
    public FsIntParam Val1 = FsIntParam.FromSlot(FsParamIndex.Param0);
    public ComparisonOperator Op = ComparisonOperator.Equal;
    public FsIntParam Val2 = new();
}

/// <summary>Compares two integers.</summary>
[ResMeta(typeof(FcIntCompareMeta))]
public sealed class FcIntCompare : ConditionClip<FcIntCompareMeta>
{
    protected override bool Test() => BattleCommon.Check(Meta.Op, Meta.Val1.GetInt(Param), Meta.Val2.GetInt(Param));
}
