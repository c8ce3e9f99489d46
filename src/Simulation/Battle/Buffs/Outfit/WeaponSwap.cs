namespace Vexmoor.Simulation;

/// <summary>A weapon that is put in front of a unit's own for a while.</summary>
internal readonly record struct WeaponSwap(Weapon Weapon, int Priority, bool Created)
{
    /// <summary>A weapon that cannot be found leaves the unit unarmed until the swap ends.</summary>
    public static WeaponSwap Begin(ComWeaponCtrl weapons, uint weaponId, bool create, int priority)
    {
        Weapon weapon = create ? weapons.AddWeapon(weaponId) : weapons.GetWeaponByResId(weaponId);
        weapons.ReplaceWeapon(weapon, priority);
        return new WeaponSwap(weapon, priority, create);
    }

    public void End(ComWeaponCtrl weapons)
    {
        weapons.RevertWeapon(Weapon, Priority);
        if (Created && Weapon != null)
        {
            weapons.RemoveWeapon(Weapon);
        }
    }
}
