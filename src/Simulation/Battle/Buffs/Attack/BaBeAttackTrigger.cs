/*
 * Listens to the owner's suffer callback while hooked, and hands each matching hit to the
 * inherited Trigger with the attacker as the other one.
 */
namespace Vexmoor.Simulation;

public sealed class BaBeAttackTriggerMeta : BaAttackTriggerMeta
{
    /// <summary>Only hits from one of the buff's sources count.</summary>
    public bool CheckSrc;
}

/// <summary>Triggers on the attacker when the owner is hit.</summary>
[ResMeta(typeof(BaBeAttackTriggerMeta))]
public sealed class BaBeAttackTrigger : TriggerAction<BaBeAttackTriggerMeta>
{
    private readonly SufferCallbackFunction _onSuffer;

    public BaBeAttackTrigger() => _onSuffer = OnSuffer;

    protected override void Hook(ComUnit unit)
    {
        base.Hook(unit);
        unit.SufferCallback += _onSuffer;
    }

    protected override void Unhook(ComUnit unit) => unit.SufferCallback -= _onSuffer;

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        // The source test looks at info.Attacker, which is passed on separately from the attacker
        // parameter that the trigger acts on.
        if (IsActive && Meta.MatchesGroupOrTypes(info) && (!Meta.CheckSrc || IsFromSource(info.Attacker)))
        {
            Trigger(attacker, victim, attacker, info.Attacker, info.Damage);
        }
    }
}
