namespace Vexmoor.Simulation;

public sealed class FcCheckEntityEqualMeta : ConditionMeta
{
    /// <summary>The slot of one entity.</summary>
    public FsParamIndex Index1;

    /// <summary>The slot of the other.</summary>
    public FsParamIndex Index2 = FsParamIndex.Param1;
}

/// <summary>Tests whether two slots hold the same entity; two empty slots do.</summary>
[ResMeta(typeof(FcCheckEntityEqualMeta))]
public sealed class FcCheckEntityEqual : ConditionClip<FcCheckEntityEqualMeta>
{
    protected override bool Test() => Param.GetEntity(Meta.Index1) == Param.GetEntity(Meta.Index2);
}
