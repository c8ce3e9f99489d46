namespace Vexmoor.Simulation;

/// <summary>One hit, passed by reference through the whole pipeline; listeners and modifiers may change it.</summary>
public struct AttackInfo
{
    public uint GroupId;
    public AttackType AtkType;
    public DamageType DmgType;
    public AttackFlag AtkFlag;

    /// <summary>A unit, or an entity that one owns; may be null.</summary>
    public Entity Attacker;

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

[Flags]
public enum AttackType
{
    Melee = 1,
    Skill = 2,
    Other = 4,
    Range = 8,
    All = 15,
}

[Flags]
public enum DamageType
{
    Physical = 1,
    Magical = 2,
    Real = 4,
    All = 7,
}

[Flags]
public enum AttackFlag
{
    CanBlock = 1,
    CanCrit = 2,
    CanDodge = 4,
    Block = 32,
    Crit = 64,
}
