namespace Vexmoor.Simulation;

public sealed class BaAttackModifyMeta : AttackMatchMeta
{
    /// <summary>The damage is multiplied by 1 plus this.</summary>
    [FixedNumber] public long AtkRatio;

    /// <summary>Only every n-th matching hit is changed.</summary>
    public int LoopCnt = 1;

    /// <summary>The buff ends after this many changed hits. 0: never.</summary>
    public int Cnt;
}

/// <summary>Scales the damage that the owner deals.</summary>
[ResMeta(typeof(BaAttackModifyMeta))]
public sealed class BaAttackModify : UnitHookAction<BaAttackModifyMeta>
{
    private readonly AttackModifier _onAttack;
    private int _hits;

    public BaAttackModify() => _onAttack = OnAttack;

    protected override int UseLimit => Meta.Cnt;

    protected override void Hook(ComUnit unit)
    {
        _hits = 0;
        unit.AttackModifiers += _onAttack;
    }

    protected override void Unhook(ComUnit unit) => unit.AttackModifiers -= _onAttack;

    private void OnAttack(ComUnit target, ref AttackInfo info)
    {
        if (IsActive && Meta.MatchesGroupOrTypes(info) && Passes(Meta.Filter, info.Attacker ?? Owner, target.Entity)
            && ++_hits == Meta.LoopCnt)
        {
            _hits = 0;
            info.RaiseDamage(Meta.AtkRatio);
            CountUse();
        }
    }
}
