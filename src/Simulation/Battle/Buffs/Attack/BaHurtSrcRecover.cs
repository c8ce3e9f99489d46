namespace Vexmoor.Simulation;

public sealed class BaHurtSrcRecoverMeta : AttackMatchMeta
{
    /// <summary>Only hits from one of the buff's sources count.</summary>
    public bool CheckSrc;

    /// <summary>The share of the damage that heals.</summary>
    [FixedNumber] public long RecoverRatio = FixedMath.One;

    /// <summary>A number of your own by which buffs tell this healing from other.</summary>
    public uint RecoverGroupId;
}

/// <summary>Heals whoever hits the owner by a share of the damage.</summary>
[ResMeta(typeof(BaHurtSrcRecoverMeta))]
public sealed class BaHurtSrcRecover : UnitHookAction<BaHurtSrcRecoverMeta>
{
    private readonly SufferCallbackFunction _onSuffer;

    public BaHurtSrcRecover() => _onSuffer = OnSuffer;

    protected override void Hook(ComUnit unit) => unit.SufferCallback += _onSuffer;

    protected override void Unhook(ComUnit unit) => unit.SufferCallback -= _onSuffer;

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        if (IsActive && victim == Owner && Meta.MatchesGroupAndTypes(info) && (!Meta.CheckSrc || IsFromSource(info.Attacker))
            && Passes(Meta.Filter, victim, attacker) && attacker.GetRootOwnerUnit() is { } healed)
        {
            healed.Recover(FixedMath.FixMul(info.Damage, Meta.RecoverRatio), Meta.RecoverGroupId, healed.Entity);
        }
    }
}
