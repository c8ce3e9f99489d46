namespace Vexmoor.Simulation;

public sealed class FnDropEntityMeta
{
    /// <summary>On whose side the new entities stand. None: on nobody's.</summary>
    public EntitySelection CampType;

    /// <summary>To whom they belong.</summary>
    public EntitySelection OwnerType;

    /// <summary>Around whose place they fall.</summary>
    public EntitySelection PosType = EntitySelection.Executer;

    [NoEffect, FixedNumber] public long Height = FixedMath.One;

    /// <summary>How far from it they can fall, in cells.</summary>
    [FixedNumber] public long Radius;

    /// <summary>What can fall, by weight. The id 0 is nothing.</summary>
    public EntityIdWeight[] RandList = [];

    /// <summary>How often one is drawn.</summary>
    public int DropCnt = 1;
}

/// <summary>Scatters entities, picked by weight, around a place.</summary>
[ResMeta(typeof(FnDropEntityMeta))]
public sealed class FnDropEntity : Function<FnDropEntityMeta>
{
    protected override bool Exec(FnDropEntityMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity place = BattleCommon.GetEntity(meta.PosType, executor, target);
        if (place == null)
        {
            return false;
        }

        Entity owner = BattleCommon.GetEntity(meta.OwnerType, executor, target);
        var info = new EntityCreateInfo
        {
            OwnerPlayer = owner?.OwnerPlayer,
            Owner = owner,
            CampId = BattleCommon.GetEntity(meta.CampType, executor, target)?.CampId ?? 0,
        };
        for (int left = LimitRepeats(area, meta.DropCnt, nameof(meta.DropCnt)); left > 0; left--)
        {
            info.ResId = EntityIdWeight.GetRandId(meta.RandList, area.Random);
            if (info.ResId == 0)
            {
                continue;
            }

            info.Pos = place.Trans.Pos + area.Random.NextPosInRadius(meta.Radius);
            area.EntityMgr.CreateEntity(info);
        }
        return true;
    }

    protected override void Warmup(FnDropEntityMeta meta, uint skinId)
    {
        foreach (EntityIdWeight entry in meta.RandList)
        {
            Warmupper.WarmupEntity(entry.Id, skinId);
        }
    }
}
