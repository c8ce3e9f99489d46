namespace Vexmoor.Simulation;

public sealed class FnResetMagazineClipMeta
{
    /// <summary>Whose weapon.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>Whether it is full at once; else the reload takes its time.</summary>
    public bool Immediately = true;
}

/// <summary>Reloads the weapon in hand.</summary>
[ResMeta(typeof(FnResetMagazineClipMeta))]
public sealed class FnResetMagazineClip : Function<FnResetMagazineClipMeta>
{
    protected override bool Exec(FnResetMagazineClipMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity entity = BattleCommon.GetEntity(meta.Ent, executor, target);
        entity?.WeaponCtrl?.CurrentWeapon?.ReloadClip(meta.Immediately);
        return entity != null;
    }
}
