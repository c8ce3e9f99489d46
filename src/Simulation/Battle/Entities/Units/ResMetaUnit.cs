namespace Vexmoor.Simulation;

/// <summary>The base values of a unit kind.</summary>
public class ResMetaUnit
{
    /// <summary>None leaves the type to the component's class.</summary>
    public UnitTypeFlag UnitFlag;

    public int BornTimeMs;
    public PlayEffectConfig BornEffect;
    public int DeadTimeMs = 4000;
    public PlayEffectConfig DeathEffect;
    public FunctionRes[] DieFn = [];
    [FixedNumber] public long MaxHp = 100 * FixedMath.One;
    [FixedNumber] public long HpRecover;

    /// <summary>0 or less: the unit gains no mana from hits.</summary>
    [FixedNumber] public long MaxMp = 100 * FixedMath.One;

    [FixedNumber] public long MpRecover;

    /// <summary>Damage dealt for one point of mana.</summary>
    [FixedNumber] public long MpRecoverFromDamage = 2_500_000;

    [FixedNumber] public long MaxMpRecoverFromDamage = 20 * FixedMath.One;

    /// <summary>Damage taken for one point of mana.</summary>
    [FixedNumber] public long MpRecoverFromSuffer = 5 * FixedMath.One;

    [FixedNumber] public long MaxMpRecoverFromSuffer = 50 * FixedMath.One;
    [FixedNumber] public long AttackPoint = FixedMath.One;
    [FixedNumber] public long AttackItvlSec = FixedMath.One;
    [FixedNumber] public long AttackDistance = 2 * FixedMath.One;
    [FixedNumber] public long Armor;
    [FixedNumber] public long MagicResistance;
    [FixedNumber] public long Dodge;
    [NoEffect] public TargetFilterRes[] EnemyFilter = [];
    public bool Movable = true;
}

/// <summary>Functions for one unit, run at its death and again when its corpse is gone.</summary>
public sealed class DynUnitMeta : DynMeta
{
    public FunctionRes[] DeadFunc = [];

    public override void Warmup(uint skinId) => Warmupper.WarmupFunction(DeadFunc, skinId);
}

/// <summary>How one unit begins and ends.</summary>
public sealed class UnitCreateData
{
    public UnitState DefaultState = UnitState.Born;
    public IUnitDieEndProcessor DieEndProcessor;
}
