namespace Vexmoor.Simulation;

/// <summary>One hit, passed by reference through the whole pipeline; listeners and modifiers may change it.</summary>
public struct AttackInfo
{
    public uint GroupId;
    public AttackType AtkType;
    public DamageType DmgType;
    public AttackFlag AtkFlag;

    /// <summary>A unit, or an entity that one owns; may be null.</summary>
    public Entity? Attacker;

    /// <summary>The strength before defences.</summary>
    public long AttackPoint;

    /// <summary>What is left after defences, shields and modifiers.</summary>
    public long Damage;

    /// <summary>The hit answers another one and is not answered in turn.</summary>
    public bool IsReturned;

    public readonly bool IsOfType(AttackType atkTypes, DamageType dmgTypes) => (AtkType & atkTypes) != 0 && (DmgType & dmgTypes) != 0;

    /// <summary>Multiplies the damage by 1 plus the ratio.</summary>
    public void RaiseDamage(long ratio) => Damage = FixedMath.FixMul(Damage, FixedMath.One + ratio);
}

/// <summary>The kinds of attack.</summary>
[Flags]
public enum AttackType
{
    /// <summary>A plain attack from close by.</summary>
    Melee = 1,

    Skill = 2,
    Other = 4,

    /// <summary>A plain attack from afar.</summary>
    Range = 8,

    All = 15,
}

/// <summary>The kinds of damage.</summary>
[Flags]
public enum DamageType
{
    /// <summary>Lowered by armour.</summary>
    Physical = 1,

    /// <summary>Lowered by magic resistance.</summary>
    Magical = 2,

    /// <summary>Lowered by neither.</summary>
    Real = 4,

    All = 7,
}

/// <summary>What a hit allows.</summary>
[Flags]
public enum AttackFlag
{
    /// <summary>Effects that block attacks can lower it.</summary>
    CanBlock = 1,

    /// <summary>Effects of the attacker can make it critical.</summary>
    CanCrit = 2,

    /// <summary>The target can dodge it.</summary>
    CanDodge = 4,

    /// <summary>Without effect.</summary>
    Block = 32,

    /// <summary>Set by the game when a hit is critical.</summary>
    Crit = 64,
}
