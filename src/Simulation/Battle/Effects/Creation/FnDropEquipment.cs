namespace Vexmoor.Simulation;

public sealed class FnDropEquipmentMeta
{
    /// <summary>At whose place it falls.</summary>
    public EntitySelection PosType = EntitySelection.Executer;

    [NoEffect, FixedNumber] public long Height = FixedMath.One;

    /// <summary>How far from it a part can land, in cells.</summary>
    [FixedNumber] public long Radius;

    /// <summary>The numbers of lists in the settings' VexmoorDropPool, by weight. With any, <see cref="RandList"/> does nothing.</summary>
    public IdWeight[] DropKeys = [];

    /// <summary>The equipment, by weight. The id 0 drops nothing.</summary>
    [ResId(typeof(EquipmentRes))] public IdWeight[] RandList = [];

    /// <summary>How often one is drawn.</summary>
    public int DropCnt = 1;

    /// <summary>A board gets a drop at least once in this many rolls; 0 guarantees nothing.</summary>
    public int MustDropEquipNeedEmptyCnt = 5;
}

/// <summary>Rolls for equipment and announces each drop to the match.</summary>
[ResMeta(typeof(FnDropEquipmentMeta))]
public sealed class FnDropEquipment : Function<FnDropEquipmentMeta>
{
    protected override bool Exec(FnDropEquipmentMeta meta, BattleArea area, Entity executor, Entity target)
    {
        BattleModeConfigBase mode = area.Context.ModeCfgBase;
        Entity place = BattleCommon.GetEntity(meta.PosType, executor, target);
        if (!mode.IsDropEquipment || place == null || (meta.DropKeys.Length == 0 && meta.RandList.Length == 0))
        {
            return false;
        }

        (IdWeight[] usual, IdWeight[] promised) = ChooseLists(meta, area.Random);
        bool keepsPromise = mode.IsMustDropEquipNeedEmptyCnt && meta.MustDropEquipNeedEmptyCnt != 0;
        for (int left = LimitRepeats(area, meta.DropCnt, nameof(meta.DropCnt)); left > 0; left--)
        {
            uint id = 0;
            if (usual is { Length: > 0 } && promised is { Length: > 0 })
            {
                bool due = keepsPromise && area.EquipEmptyDropCount >= meta.MustDropEquipNeedEmptyCnt - 1;
                id = due && meta.DropKeys.Length == 0
                    ? IdWeight.GetRandId(promised, 0, area.Random)
                    : IdWeight.GetRandId(due ? promised : usual, area.Random);
            }
            Drop(area, id, place.Trans.Pos, meta.Radius);
        }
        return true;
    }

    protected override void Warmup(FnDropEquipmentMeta meta, uint skinId)
    {
        foreach (IdWeight entry in meta.RandList)
        {
            Warmupper.WarmupEquipment(entry.Id);
        }
    }

    private static (IdWeight[] Usual, IdWeight[] Promised) ChooseLists(FnDropEquipmentMeta meta, FastRandom random)
    {
        if (meta.DropKeys.Length == 0)
        {
            return (meta.RandList, Array.Exists(meta.RandList, static entry => entry.Id != 0) ? meta.RandList : null);
        }

        DropPool pool = BattleConfig.Instance.VexmoorDropPool;
        IdWeight[] usual = pool.GetRandList(IdWeight.GetRandId(meta.DropKeys, random));
        uint promisedKey = IdWeight.GetRandId(meta.DropKeys, 0, random);
        return (usual, promisedKey == 0 ? null : pool.GetRandList(promisedKey));
    }

    private static void Drop(BattleArea area, uint equipmentId, Vector2d from, long radius)
    {
        if (equipmentId == 0)
        {
            area.AddEmpleDropEquipCount(1);
            return;
        }

        var drop = BattleAreaDropEquipmentEvent.Alloc();
        drop.EquipmentId = equipmentId;
        drop.SrcPos = from;
        drop.SrcType = BattleEquipSrcType.Entity;
        drop.Pos = from + area.Random.NextPosInRadius(radius);
        area.RaiseEvent(drop);
        area.ClearDropEquipCount();
    }
}
