namespace Vexmoor.Simulation;

public sealed class FcCheckEntityStateMeta : ConditionMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Index = FsParamIndex.Invalid;

    /// <summary>What must be true of it.</summary>
    public EntityCheckType CheckType;
}

/// <summary>Tests whether an entity exists, lives or is enabled.</summary>
[ResMeta(typeof(FcCheckEntityStateMeta))]
public sealed class FcCheckEntityState : ConditionClip<FcCheckEntityStateMeta>
{
    protected override bool Test() => Meta.CheckType.Holds(Param.GetEntity(Meta.Index));
}
