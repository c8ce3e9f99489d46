namespace Vexmoor.Simulation;

public sealed class TfBuffActionFlagMeta
{
    public EntitySelection Ent = EntitySelection.Target;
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
