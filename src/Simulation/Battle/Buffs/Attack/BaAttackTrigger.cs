namespace Vexmoor.Simulation;

public class BaAttackTriggerMeta : AttackMatchMeta, ITriggerMeta
{
    /// <summary>Run from the owner on the other one.</summary>
    public FunctionRes[] Fns = [];

    /// <summary>
    /// Started with the owner in entity slots 0 and 1, the other one in 2, the bullet or the like in 3; the damage in number slot 0.
    /// </summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;

    /// <summary>The chance that it happens.</summary>
    [FixedNumber] public long Prob = FixedMath.One;

    /// <summary>Whether the chance is evened out, so that streaks are rare.</summary>
    public bool FakeRand;

    /// <summary>The buff ends after this many times. 0: never.</summary>
    public int Cnt;

    TriggerSettings ITriggerMeta.Settings => new(Filter, Fns, SeqId, Prob, FakeRand, Cnt);
}

/// <summary>Triggers on the victim when the owner deals damage.</summary>
[ResMeta(typeof(BaAttackTriggerMeta))]
public sealed class BaAttackTrigger : TriggerAction<BaAttackTriggerMeta>
{
    private readonly DamageCallbackFunction _onDamage;

    public BaAttackTrigger() => _onDamage = OnDamage;

    protected override void Hook(ComUnit unit)
    {
        base.Hook(unit);
        unit.DamageCallback += _onDamage;
    }

    protected override void Unhook(ComUnit unit) => unit.DamageCallback -= _onDamage;

    private void OnDamage(Entity source, ComUnit target, ref AttackInfo info)
    {
        if (IsActive && Meta.MatchesGroupOrTypes(info))
        {
            Trigger(target.Entity, source, target.Entity, info.Attacker, info.Damage);
        }
    }
}
