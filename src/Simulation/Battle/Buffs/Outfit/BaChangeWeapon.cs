namespace Vexmoor.Simulation;

public sealed class BaChangeWeaponMeta
{
    /// <summary>The weapon.</summary>
    [ResId(typeof(WeaponRes))] public uint WeaponId;

    /// <summary>Make a new weapon; otherwise take the owner's own of that record.</summary>
    public bool Create;

    /// <summary>Of several changes the one with the highest priority counts.</summary>
    public int Priority = 1;

    /// <summary>The buff ends after this many finished attacks; 0 means never.</summary>
    public int AttackCnt;
}

/// <summary>Gives the owner another weapon, optionally for a number of attacks.</summary>
[ResMeta(typeof(BaChangeWeaponMeta))]
public sealed class BaChangeWeapon : BuffAction<BaChangeWeaponMeta>
{
    private readonly Action<Weapon, bool> _onAttackEnd;
    private WeaponSwap? _swap;
    private int _attacks;

    public BaChangeWeapon() => _onAttackEnd = OnAttackEnd;

    public override void OnRefresh() => _attacks = 0;

    protected override void Warmup(BaChangeWeaponMeta meta, uint skinId) => Warmupper.WarmupWeapon(meta.WeaponId, skinId);

    protected override void OnStart()
    {
        _attacks = 0;
        if (Owner.WeaponCtrl is { } weapons)
        {
            weapons.StopOneAttackCallback += _onAttackEnd;
            _swap = WeaponSwap.Prepare(weapons, Meta.WeaponId, Meta.Create, Meta.Priority);
            _swap.Value.Begin(weapons);
        }
    }

    protected override void OnStop()
    {
        if (Owner.WeaponCtrl is { } weapons)
        {
            weapons.StopOneAttackCallback -= _onAttackEnd;
            _swap?.End(weapons);
        }

        _swap = null;
    }

    private void OnAttackEnd(Weapon weapon, bool finished)
    {
        if (IsActive && finished && weapon == _swap?.Weapon && ++_attacks == Meta.AttackCnt)
        {
            Owner.Buff.RemoveBuff(Buff.ResId);
        }
    }
}
