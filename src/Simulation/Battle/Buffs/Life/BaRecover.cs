namespace Vexmoor.Simulation;

public sealed class BaRecoverMeta : HpChangeMeta
{
    /// <summary>Whether the strength of the healer's healing counts.</summary>
    public bool CureAffect = true;

    /// <summary>Whose attribute multiplies the amount. None: nobody's.</summary>
    public EntitySelection AttrSrc;

    /// <summary>The attribute that multiplies it.</summary>
    public AttrType AttrType;
}

/// <summary>Healing over time.</summary>
[ResMeta(typeof(BaRecoverMeta))]
public sealed class BaRecover : HpChangeAction<BaRecoverMeta>
{
    protected override void Apply(ComUnit unit, long amount)
    {
        Entity source = Buff.MainSource;
        if (source != null && Meta.CureAffect)
        {
            amount = source.GetOwnerEntity().ScaleByAttr(amount, AttrType.HpCureRatio);
        }

        if (Select(Meta.AttrSrc) is { } measured)
        {
            amount = measured.ScaleByAttr(amount, Meta.AttrType);
        }

        unit.Recover(amount, Meta.GroupId, source);
    }
}
