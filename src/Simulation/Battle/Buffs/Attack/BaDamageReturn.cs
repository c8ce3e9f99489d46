namespace Vexmoor.Simulation;

public sealed class BaDamageReturnMeta : AttackMatchMeta
{
    /// <summary>A number of your own by which buffs tell the returned damage from other.</summary>
    public uint RetDmgGroup;

    /// <summary>What kind of attack the returned hit counts as.</summary>
    public AttackType RetAtkType = AttackType.Other;

    /// <summary>What lowers the returned damage.</summary>
    public DamageType RetDmgType = DamageType.Real;

    /// <summary>Whether the returned hit can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag;

    /// <summary>The share of the raw attack value, before armour, block and shields.</summary>
    [FixedNumber] public long Ratio = FixedMath.One;

    /// <summary>The buff ends after this many returned hits. 0: never.</summary>
    public int Cnt;
}

/// <summary>Hits back at whoever hits the owner. A returned hit is never returned again.</summary>
[ResMeta(typeof(BaDamageReturnMeta))]
public sealed class BaDamageReturn : UnitHookAction<BaDamageReturnMeta>
{
    private readonly SufferCallbackFunction _onSuffer;

    public BaDamageReturn() => _onSuffer = OnSuffer;

    protected override int UseLimit => Meta.Cnt;

    protected override void Hook(ComUnit unit) => unit.SufferCallback += _onSuffer;

    protected override void Unhook(ComUnit unit) => unit.SufferCallback -= _onSuffer;

    private void OnSuffer(Entity victim, Entity attacker, ref AttackInfo info)
    {
        if (!IsActive || info.IsReturned || attacker?.Unit == null || !Meta.MatchesGroupAndTypes(info)
            || !Passes(Meta.Filter, Owner, attacker))
        {
            return;
        }

        uint version = VersionId;
        var answer = new AttackInfo
        {
            GroupId = Meta.RetDmgGroup,
            AtkType = Meta.RetAtkType,
            DmgType = Meta.RetDmgType,
            AtkFlag = Meta.AtkFlag,
            Attacker = Owner,
            AttackPoint = FixedMath.FixMul(Meta.Ratio, info.AttackPoint),
            IsReturned = true,
        };
        attacker.Unit.BeAttack(ref answer);
        if (version == VersionId)
        {
            CountUse();
        }
    }
}
