namespace Vexmoor.Simulation;

public sealed class TfEntityStateMeta
{
    public EntitySelection Ent = EntitySelection.Target;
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
