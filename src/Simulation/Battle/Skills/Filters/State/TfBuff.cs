namespace Vexmoor.Simulation;

public sealed class TfBuffMeta
{
    /// <summary>Who must carry it.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Who must have given it. None: anybody.</summary>
    public EntitySelection Src;
}

/// <summary>The entity carries a buff, from anybody or from one source.</summary>
[ResMeta(typeof(TfBuffMeta))]
public sealed class TfBuff : TargetFilter<TfBuffMeta>
{
    protected override bool Check(TfBuffMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity carrier = BattleCommon.GetEntity(meta.Ent, src, target);
        if (carrier == null)
        {
            return false;
        }

        if (meta.Src == EntitySelection.None)
        {
            return carrier.Buff.HasBuff(meta.BuffId);
        }

        return BattleCommon.GetEntity(meta.Src, src, target) is { } giver && carrier.Buff.HasBuffFromSource(meta.BuffId, giver);
    }
}
