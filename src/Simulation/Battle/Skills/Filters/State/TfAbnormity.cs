namespace Vexmoor.Simulation;

public sealed class TfAbnormityMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The flag.</summary>
    public EntityAbnormityType Type;
}

/// <summary>The entity carries a status flag.</summary>
[ResMeta(typeof(TfAbnormityMeta))]
public sealed class TfAbnormity : TargetFilter<TfAbnormityMeta>
{
    protected override bool Check(TfAbnormityMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.GetEntity(meta.Ent, src, target) is { } entity && entity.Abnormity.Check(meta.Type);
    }
}
