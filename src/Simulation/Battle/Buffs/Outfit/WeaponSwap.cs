namespace Vexmoor.Simulation;

/// <summary>A weapon that is put in front of a unit's own for a while.</summary>
internal readonly record struct WeaponSwap(Weapon Weapon, int Priority, bool Created)
{
    /// <summary>A weapon that cannot be found leaves the unit unarmed until the swap ends.</summary>
    public static WeaponSwap Prepare(ComWeaponCtrl weapons, uint weaponId, bool create, int priority) =>
        new(create ? weapons.AddWeapon(weaponId) : weapons.GetWeaponByResId(weaponId), priority, create);

    /// <summary>Keep the swap before beginning it: putting the old weapon away may already end it.</summary>
    public void Begin(ComWeaponCtrl weapons) => weapons.ReplaceWeapon(Weapon, Priority);

    public void End(ComWeaponCtrl weapons)
    {
        weapons.RevertWeapon(Weapon, Priority);
        if (Created && Weapon != null)
        {
            weapons.RemoveWeapon(Weapon);
        }
    }
}
