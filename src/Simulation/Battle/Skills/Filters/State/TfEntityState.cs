namespace Vexmoor.Simulation;

public sealed class TfEntityStateMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>What must be true of it.</summary>
    public EntityCheckType Type;
}

/// <summary>The entity exists, is not dead, or is enabled.</summary>
[ResMeta(typeof(TfEntityStateMeta))]
public sealed class TfEntityState : TargetFilter<TfEntityStateMeta>
{
    protected override bool Check(TfEntityStateMeta meta, BattleArea area, Entity src, Entity target)
    {
        return meta.Type.Holds(BattleCommon.GetEntity(meta.Ent, src, target));
    }
}
