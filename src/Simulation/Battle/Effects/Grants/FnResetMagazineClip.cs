namespace Vexmoor.Simulation;

public sealed class FnResetMagazineClipMeta
{
    public EntitySelection Ent = EntitySelection.Target;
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
