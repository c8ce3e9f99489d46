namespace Vexmoor.Simulation;

public sealed class BaAttackBlockMeta : AttackMatchMeta
{
    /// <summary>The chance, evened out so that streaks are rare.</summary>
    [FixedNumber] public long TriggerProb = FixedMath.One;

    /// <summary>The damage that is taken off.</summary>
    [FixedNumber] public long BlockVal = FixedMath.One;

    /// <summary>The buff ends after this many blocked hits. 0: never.</summary>
    public int Cnt;
}

/// <summary>Gives the owner a pseudo-random chance to take an amount off the hits that it receives.</summary>
[ResMeta(typeof(BaAttackBlockMeta))]
public sealed class BaAttackBlock : UnitHookAction<BaAttackBlockMeta>, IAttackBlockModifier
{
    private PseudoRandomChance _chance;

    public long BlockValue => Meta.BlockVal;

    protected override int UseLimit => Meta.Cnt;

    public bool CheeckEffect(ComUnit sufferUnit, ref AttackInfo info)
    {
        if (!Meta.MatchesGroupOrTypes(info) || !Passes(Meta.Filter, sufferUnit.Entity, info.Attacker) || !_chance.Roll(Area.Random))
        {
            return false;
        }

        CountUse();
        return true;
    }

    protected override void Hook(ComUnit unit)
    {
        _chance = new PseudoRandomChance(Meta.TriggerProb);
        unit.AddAttackBlockModifier(this);
    }

    protected override void Unhook(ComUnit unit) => unit.RemoveAttackBlockModifier(this);
}
