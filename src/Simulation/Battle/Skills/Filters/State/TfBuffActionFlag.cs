namespace Vexmoor.Simulation;

public sealed class TfBuffActionFlagMeta
{
    /// <summary>Whom it is about.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The kinds of hindrance.</summary>
    public BuffActionFlag Flag;
}

/// <summary>Some buff on the entity controls, holds or slows it.</summary>
[ResMeta(typeof(TfBuffActionFlagMeta))]
public sealed class TfBuffActionFlag : TargetFilter<TfBuffActionFlagMeta>
{
    protected override bool Check(TfBuffActionFlagMeta meta, BattleArea area, Entity src, Entity target)
    {
        return BattleCommon.GetEntity(meta.Ent, src, target) is { } entity && entity.Buff.HasActionFlag(meta.Flag);
    }
}
