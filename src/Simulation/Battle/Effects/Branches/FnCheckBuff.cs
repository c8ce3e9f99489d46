namespace Vexmoor.Simulation;

public sealed class FnCheckBuffMeta : BranchMeta
{
    /// <summary>Who is searched for the buff.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The buff to look for.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Who must have given it. None: anybody.</summary>
    public EntitySelection Src;
}

/// <summary>Branches on whether somebody carries a buff, from anybody or from one source.</summary>
[ResMeta(typeof(FnCheckBuffMeta))]
public sealed class FnCheckBuff : Function<FnCheckBuffMeta>
{
    protected override bool Exec(FnCheckBuffMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity carrier = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (carrier == null)
        {
            return false;
        }

        bool carries = meta.Src == EntitySelection.None
            ? carrier.Buff.HasBuff(meta.BuffId)
            : carrier.Buff.HasBuffFromSource(meta.BuffId, BattleCommon.GetEntity(meta.Src, executor, target));
        return meta.Run(carries, area, executor, target);
    }

    protected override void Warmup(FnCheckBuffMeta meta, uint skinId) => meta.Warmup(skinId);
}
