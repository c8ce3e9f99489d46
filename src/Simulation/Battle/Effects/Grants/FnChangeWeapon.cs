namespace Vexmoor.Simulation;

public sealed class FnChangeWeaponMeta
{
    /// <summary>Who changes weapons.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>The weapon; the unit must carry it.</summary>
    [ResId(typeof(WeaponRes))] public uint WeaponId;

    /// <summary>Without <see cref="WeaponId"/>: the weapon's place among those that the unit carries, from 0 on. -1 disarms it.</summary>
    public int Index = -1;

    /// <summary>Of several changes the one with the highest priority counts.</summary>
    public int Priority;
}

/// <summary>Makes a unit take up another of its weapons for good.</summary>
[ResMeta(typeof(FnChangeWeaponMeta))]
public sealed class FnChangeWeapon : Function<FnChangeWeaponMeta>
{
    protected override bool Exec(FnChangeWeaponMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComWeaponCtrl weapons = BattleCommon.GetEntity(meta.TargetType, executor, target)?.WeaponCtrl;
        if (weapons == null)
        {
            return false;
        }

        Weapon weapon = meta.WeaponId != 0 ? weapons.GetWeaponByResId(meta.WeaponId) : weapons.GetWeaponByIndex(meta.Index);
        weapons.ReplaceWeapon(weapon, meta.Priority);
        return true;
    }
}
