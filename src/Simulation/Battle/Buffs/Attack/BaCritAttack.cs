namespace Vexmoor.Simulation;

public sealed class BaCritAttackMeta : AttackMatchMeta
{
    /// <summary>The chance, evened out so that streaks are rare.</summary>
    [FixedNumber] public long TriggerProb = FixedMath.One;

    /// <summary>The damage is multiplied by this.</summary>
    [FixedNumber] public long AtkRatio = FixedMath.One;

    /// <summary>The buff ends after this many critical hits. 0: never.</summary>
    public int Cnt;

    /// <summary>Shown on the one who is hit.</summary>
    public PlayEffectConfig Effect = new() { AttachPos = EffectAttachPos.Body };
}

/// <summary>Gives the owner a pseudo-random chance of critical hits.</summary>
[ResMeta(typeof(BaCritAttackMeta))]
public sealed class BaCritAttack : UnitHookAction<BaCritAttackMeta>, ICritAttackModifier
{
    private PseudoRandomChance _chance;

    public long DamageRatio => Meta.AtkRatio;

    protected override int UseLimit => Meta.Cnt;

    public bool CheeckEffect(ComUnit target, ref AttackInfo info)
    {
        if (!Meta.MatchesGroupOrTypes(info) || !Passes(Meta.Filter, info.Attacker ?? Owner, target.Entity) || !_chance.Roll(Area.Random))
        {
            return false;
        }

        Area.ArtBase.ShowEffect(Meta.Effect, target.Entity.Performer);
        CountUse();
        return true;
    }

    protected override void Warmup(BaCritAttackMeta meta, uint skinId) => meta.Effect?.Warmup(skinId);

    // The first critical hit comes sooner: the chance starts as if half of the expected misses had already happened.
    protected override void OnInitialize() =>
        _chance = new PseudoRandomChance(Meta.TriggerProb, Meta.TriggerProb < 1 ? 0 : FixedMath.One / 2 / Meta.TriggerProb);

    protected override void Hook(ComUnit unit) => unit.AddCritAttackModifier(this);

    protected override void Unhook(ComUnit unit) => unit.RemoveCritAttackModifier(this);
}
