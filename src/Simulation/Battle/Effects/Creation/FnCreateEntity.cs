namespace Vexmoor.Simulation;

public sealed class FnCreateEntityMeta
{
    /// <summary>On whose side the new entity stands.</summary>
    public EntitySelection CampType = EntitySelection.ExecuterOwner;

    /// <summary>To whom it belongs: who gets the credit for its deeds.</summary>
    public EntitySelection OwnerType = EntitySelection.ExecuterOwner;

    /// <summary>At whose place it appears.</summary>
    public EntitySelection PosType = EntitySelection.Target;

    /// <summary>Whose growth it shares. None: its own size.</summary>
    public EntitySelection Scale;

    /// <summary>What is created.</summary>
    [ResId(typeof(EntityRes))] public uint EntityResId;

    /// <summary>Run with the new entity as target.</summary>
    public FunctionRes[] Fns = [];
}

/// <summary>Creates one entity: a summon, a trap, something on the ground.</summary>
[ResMeta(typeof(FnCreateEntityMeta))]
public sealed class FnCreateEntity : Function<FnCreateEntityMeta>
{
    protected override bool Exec(FnCreateEntityMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity place = BattleCommon.GetEntity(meta.PosType, executor, target);
        if (place == null || executor == null)
        {
            return false;
        }

        Entity owner = BattleCommon.GetEntity(meta.OwnerType, executor, target);
        Entity created = area.EntityMgr.CreateEntity(new EntityCreateInfo
        {
            OwnerPlayer = owner?.OwnerPlayer,
            Owner = owner,
            ResId = meta.EntityResId,
            SkinId = executor.SkinId,
            CampId = BattleCommon.GetEntity(meta.CampType, executor, target)?.CampId ?? 0,
            Pos = place.Trans.Pos,
            Scale = BattleCommon.GetEntity(meta.Scale, executor, target)?.Trans.RelativeScale ?? FixedMath.One,
        });
        return created != null && ExecFunction(meta.Fns, area, executor, created);
    }

    protected override void Warmup(FnCreateEntityMeta meta, uint skinId) => Warmupper.WarmupEntity(meta.EntityResId, skinId);
}
