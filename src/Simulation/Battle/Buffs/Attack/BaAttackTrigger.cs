namespace Vexmoor.Simulation;

public class BaAttackTriggerMeta : AttackMatchMeta, ITriggerMeta
{
    public FunctionRes[] Fns = [];
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;
    [FixedNumber] public long Prob = FixedMath.One;
    public bool FakeRand;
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
