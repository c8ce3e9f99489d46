namespace Vexmoor.Simulation;

public sealed class FcCommonFilterMeta : ConditionMeta
{
    public FsParamIndex Src;
    public FsParamIndex Tgt = FsParamIndex.Param1;
    public TargetFilterRes[] Filter = [];
}

/// <summary>Tests two entities with target filters.</summary>
[ResMeta(typeof(FcCommonFilterMeta))]
public sealed class FcCommonFilter : ConditionClip<FcCommonFilterMeta>
{
    protected override bool Test() => TargetFilter.Check(Meta.Filter, Area, Param.GetEntity(Meta.Src), Param.GetEntity(Meta.Tgt));
}
