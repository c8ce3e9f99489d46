namespace Vexmoor.Simulation;

/// <summary>The base values of a unit kind.</summary>
public class ResMetaUnit
{
    /// <summary>What kind of unit it counts as. None: as its component says.</summary>
    public UnitTypeFlag UnitFlag;

    /// <summary>How long it appears before it acts.</summary>
    public int BornTimeMs;

    /// <summary>Shown when it appears during a fight.</summary>
    public PlayEffectConfig BornEffect;

    /// <summary>How long its body stays.</summary>
    public int DeadTimeMs = 4000;

    /// <summary>Shown when it dies.</summary>
    public PlayEffectConfig DeathEffect;

    /// <summary>Run when it dies; the killer is the target.</summary>
    public FunctionRes[] DieFn = [];

    /// <summary>Its full health.</summary>
    [FixedNumber] public long MaxHp = 100 * FixedMath.One;

    /// <summary>The health that it regains by itself; two thirds of this a second.</summary>
    [FixedNumber] public long HpRecover;

    /// <summary>Its full mana. 0: it has none and gains none.</summary>
    [FixedNumber] public long MaxMp = 100 * FixedMath.One;

    /// <summary>The mana that it gains by itself; two thirds of this a second.</summary>
    [FixedNumber] public long MpRecover;

    /// <summary>How much damage it must deal for one point of mana.</summary>
    [FixedNumber] public long MpRecoverFromDamage = 2_500_000;

    /// <summary>The most mana that one dealt hit brings.</summary>
    [FixedNumber] public long MaxMpRecoverFromDamage = 20 * FixedMath.One;

    /// <summary>How much damage it must suffer for one point of mana.</summary>
    [FixedNumber] public long MpRecoverFromSuffer = 5 * FixedMath.One;

    /// <summary>The most mana that one suffered hit brings.</summary>
    [FixedNumber] public long MaxMpRecoverFromSuffer = 50 * FixedMath.One;

    /// <summary>The damage of a plain attack, before defences.</summary>
    [FixedNumber] public long AttackPoint = FixedMath.One;

    /// <summary>Seconds from one attack to the next.</summary>
    [FixedNumber] public long AttackItvlSec = FixedMath.One;

    /// <summary>How far it reaches, in cells.</summary>
    [FixedNumber] public long AttackDistance = 2 * FixedMath.One;

    /// <summary>Lowers physical damage: 10 points by 38%, 30 by two thirds.</summary>
    [FixedNumber] public long Armor;

    /// <summary>The share of magic damage that it is spared.</summary>
    [FixedNumber] public long MagicResistance;

    /// <summary>The chance that an attack misses it.</summary>
    [FixedNumber] public long Dodge;

    [NoEffect] public TargetFilterRes[] EnemyFilter = [];

    /// <summary>Off: it fights from where it stands.</summary>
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
