namespace Vexmoor.Simulation;

public sealed class BaWeaponStartAttackTriggerMeta : ITriggerMeta
{
    /// <summary>The target must pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>Run from the owner on the target.</summary>
    public FunctionRes[] Fns = [];

    /// <summary>Started with the owner in entity slot 0 and the target in slot 1. May be left out.</summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;

    /// <summary>The chance that it happens.</summary>
    [FixedNumber] public long Prob = FixedMath.One;

    /// <summary>Whether the chance is evened out, so that streaks are rare.</summary>
    public bool FakeRand;

    /// <summary>The buff ends after this many times. 0: never.</summary>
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
