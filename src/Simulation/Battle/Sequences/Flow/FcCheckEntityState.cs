namespace Vexmoor.Simulation;

public sealed class FcCheckEntityStateMeta : ConditionMeta
{
    public FsParamIndex Index = FsParamIndex.Invalid;
    public EntityCheckType CheckType;
}

/// <summary>Tests whether an entity exists, lives or is enabled.</summary>
[ResMeta(typeof(FcCheckEntityStateMeta))]
public sealed class FcCheckEntityState : ConditionClip<FcCheckEntityStateMeta>
{
    protected override bool Test() => Meta.CheckType.Holds(Param.GetEntity(Meta.Index));
}
