namespace Vexmoor.Simulation;

public sealed class BaWeaponStartAttackTriggerMeta : ITriggerMeta
{
    public TargetFilterRes[] Filter = [];
    public FunctionRes[] Fns = [];
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;
    [FixedNumber] public long Prob = FixedMath.One;
    public bool FakeRand;
    public int Cnt;

    TriggerSettings ITriggerMeta.Settings => new(Filter, Fns, SeqId, Prob, FakeRand, Cnt);
}

/// <summary>Triggers on the target when the owner's weapon begins an attack.</summary>
[ResMeta(typeof(BaWeaponStartAttackTriggerMeta))]
public sealed class BaWeaponStartAttackTrigger : TriggerAction<BaWeaponStartAttackTriggerMeta>
{
    private readonly Action<Weapon, Entity> _onAttackStart;

    public BaWeaponStartAttackTrigger() => _onAttackStart = OnAttackStart;

    protected override void Hook(ComUnit unit)
    {
        base.Hook(unit);
        if (Owner.WeaponCtrl is { } weapons)
        {
            weapons.StartOneAttackCallback += _onAttackStart;
        }
    }

    protected override void Unhook(ComUnit unit)
    {
        if (Owner.WeaponCtrl is { } weapons)
        {
            weapons.StartOneAttackCallback -= _onAttackStart;
        }
    }

    private void OnAttackStart(Weapon weapon, Entity target)
    {
        if (IsActive)
        {
            Trigger(target, target);
        }
    }
}
