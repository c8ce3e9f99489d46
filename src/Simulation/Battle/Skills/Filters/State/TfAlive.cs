namespace Vexmoor.Simulation;

public sealed class TfAliveMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;
}

/// <summary>The entity is a living unit.</summary>
[ResMeta(typeof(TfAliveMeta))]
public sealed class TfAlive : TargetFilter<TfAliveMeta>
{
    protected override bool Check(TfAliveMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.GetEntity(meta.Ent, src, target)?.Unit is { IsAlive: true };
    }
}
