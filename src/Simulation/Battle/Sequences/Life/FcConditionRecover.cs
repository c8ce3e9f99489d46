namespace Vexmoor.Simulation;

/// <summary>Healing for the targets that pass some filters.</summary>
public sealed class FcConditionRecoverItem : ConditionAmountItem;

public sealed class FcConditionRecoverMeta : LifeClipMeta
{
    /// <summary>The entries, of which all that fit a target count.</summary>
    public FcConditionRecoverItem[] Items = [];
}

/// <summary>Heals each target once for every entry whose filters it passes.</summary>
[ResMeta(typeof(FcConditionRecoverMeta))]
public sealed class FcConditionRecover : ConditionLifeClip<FcConditionRecoverMeta, FcConditionRecoverItem>
{
    protected override FcConditionRecoverItem[] Items => Meta.Items;

    protected override bool FirstMatchOnly => false;

    protected override void Apply(FcConditionRecoverItem item, Entity source, ComUnit unit, long amount) =>
        unit.Recover(amount, item.GroupId, source);
}
