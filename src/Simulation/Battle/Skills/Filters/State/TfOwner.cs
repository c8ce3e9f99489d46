namespace Vexmoor.Simulation;

public sealed class TfOwnerMeta
{
    /// <summary>Who must be the owner.</summary>
    public EntitySelection Parent = EntitySelection.Executer;

    /// <summary>Who must be owned.</summary>
    public EntitySelection Child = EntitySelection.Target;
}

/// <summary>One entity owns another, directly or further up the chain.</summary>
[ResMeta(typeof(TfOwnerMeta))]
public sealed class TfOwner : TargetFilter<TfOwnerMeta>
{
    protected override bool Check(TfOwnerMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity parent = BattleCommon.GetEntity(meta.Parent, src, target);
        for (Entity owner = BattleCommon.GetEntity(meta.Child, src, target)?.DirectOwner; owner != null; owner = owner.DirectOwner)
        {
            if (owner == parent)
            {
                return true;
            }
        }
        return false;
    }
}
