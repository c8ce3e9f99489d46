namespace Vexmoor.Simulation;

public sealed class BaDamageRecoverMeta : AttackMatchMeta
{
    /// <summary>Only damage to these kinds of units counts.</summary>
    public UnitTypeFlag UnitFlag = UnitTypeFlag.Chessman;

    /// <summary>The share of the damage that heals.</summary>
    [FixedNumber] public long RecoverRatio = FixedMath.One;

    /// <summary>A number of your own by which buffs tell this healing from other.</summary>
    public uint RecoverGroupId;
}

/// <summary>Heals the owner by a share of the damage that it deals.</summary>
[ResMeta(typeof(BaDamageRecoverMeta))]
public sealed class BaDamageRecover : UnitHookAction<BaDamageRecoverMeta>
{
    private readonly DamageCallbackFunction _onDamage;

    public BaDamageRecover() => _onDamage = OnDamage;

    protected override void Hook(ComUnit unit) => unit.DamageCallback += _onDamage;

    protected override void Unhook(ComUnit unit) => unit.DamageCallback -= _onDamage;

    private void OnDamage(Entity source, ComUnit target, ref AttackInfo info)
    {
        if (IsActive && (Meta.UnitFlag & target.UnitFlag) != 0 && Meta.MatchesGroupAndTypes(info)
            && Passes(Meta.Filter, Owner, target.Entity))
        {
            Owner.Unit?.Recover(FixedMath.FixMul(info.Damage, Meta.RecoverRatio), Meta.RecoverGroupId, info.Attacker);
        }
    }
}
