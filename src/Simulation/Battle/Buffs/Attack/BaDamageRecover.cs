namespace Vexmoor.Simulation;

public sealed class BaDamageRecoverMeta : AttackMatchMeta
{
    public UnitTypeFlag UnitFlag = UnitTypeFlag.Chessman;
    [FixedNumber] public long RecoverRatio = FixedMath.One;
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
