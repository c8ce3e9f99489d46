namespace Vexmoor.Simulation;

public sealed class FcChangeWeaponMeta
{
    /// <summary>The unit's slot.</summary>
    public FsParamIndex Ent;

    /// <summary>The weapon.</summary>
    [ResId(typeof(WeaponRes))] public FsIdParam WeaponResId = new();

    /// <summary>Make a new weapon; otherwise take the unit's own of that record.</summary>
    public bool Create;

    /// <summary>Of several changes the one with the highest counts, of equals the newest.</summary>
    public int Priority = 1;
}

/// <summary>Gives a unit another weapon while it runs.</summary>
[ResMeta(typeof(FcChangeWeaponMeta))]
public sealed class FcChangeWeapon : EntityClip<FcChangeWeaponMeta>
{
    private WeaponSwap _swap;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity)
    {
        if (entity.WeaponCtrl is { } weapons)
        {
            _swap = WeaponSwap.Prepare(weapons, Meta.WeaponResId.GetId(Param), Meta.Create, Meta.Priority);
            _swap.Begin(weapons);
        }
    }

    protected override void Detach(Entity entity)
    {
        if (entity.WeaponCtrl is { } weapons)
        {
            _swap.End(weapons);
        }

        _swap = default;
    }
}
