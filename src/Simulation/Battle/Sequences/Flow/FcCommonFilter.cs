namespace Vexmoor.Simulation;

public sealed class FcCommonFilterMeta : ConditionMeta
{
    /// <summary>The slot of the entity from which the filters look.</summary>
    public FsParamIndex Src;

    /// <summary>The slot of the entity that must pass them.</summary>
    public FsParamIndex Tgt = FsParamIndex.Param1;

    /// <summary>The filters. Without any, the test holds.</summary>
    public TargetFilterRes[] Filter = [];
}

/// <summary>Tests two entities with target filters.</summary>
[ResMeta(typeof(FcCommonFilterMeta))]
public sealed class FcCommonFilter : ConditionClip<FcCommonFilterMeta>
{
    protected override bool Test() => TargetFilter.Check(Meta.Filter, Area, Param.GetEntity(Meta.Src), Param.GetEntity(Meta.Tgt));
}
