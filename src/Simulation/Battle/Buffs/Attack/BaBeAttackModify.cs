namespace Vexmoor.Simulation;

public sealed class BaBeAttackModifyMeta : AttackMatchMeta
{
    /// <summary>Only hits from one of the buff's sources count.</summary>
    public bool CheckSrc;

    /// <summary>The damage is multiplied by 1 plus this, so the default doubles it.</summary>
    [FixedNumber] public long AtkRatio = FixedMath.One;

    /// <summary>The buff ends after this many changed hits. 0: never.</summary>
    public int Cnt;
}

/// <summary>Scales the damage that the owner takes.</summary>
[ResMeta(typeof(BaBeAttackModifyMeta))]
public sealed class BaBeAttackModify : UnitHookAction<BaBeAttackModifyMeta>
{
    private readonly AttackModifier _onBeAttack;

    public BaBeAttackModify() => _onBeAttack = OnBeAttack;

    protected override int UseLimit => Meta.Cnt;

    protected override void Hook(ComUnit unit) => unit.BeAttackModifiers += _onBeAttack;

    protected override void Unhook(ComUnit unit) => unit.BeAttackModifiers -= _onBeAttack;

    private void OnBeAttack(ComUnit target, ref AttackInfo info)
    {
        if (IsActive && Meta.MatchesGroupOrTypes(info) && (!Meta.CheckSrc || IsFromSource(info.Attacker))
            && Passes(Meta.Filter, Owner, info.Attacker))
        {
            info.RaiseDamage(Meta.AtkRatio);
            CountUse();
        }
    }
}
