namespace Vexmoor.Simulation;

/// <summary>The numbers that an entity can have.</summary>
public enum AttrType
{
    None,

    /// <summary>Full health.</summary>
    MaxHp,

    /// <summary>Present health.</summary>
    Hp,

    /// <summary>Health regained by itself; two thirds of it a second.</summary>
    HpRecoverSpeed,

    /// <summary>The strength of the healing that it gives by buffs, as a factor.</summary>
    HpCureRatio,

    /// <summary>The strength of all healing that it gets, as a factor.</summary>
    HpRecoverRatio,

    /// <summary>Full mana.</summary>
    MaxMp,

    /// <summary>Present mana.</summary>
    Mp,

    /// <summary>Mana gained by itself; two thirds of it a second.</summary>
    MpRecover,

    Armor,

    /// <summary>The share of magic damage that it is spared.</summary>
    MagicResistance,

    /// <summary>The chance that an attack misses it.</summary>
    Dodge,

    /// <summary>Its size, as a factor.</summary>
    Scale,

    /// <summary>Cells a second, for bullets.</summary>
    MoveSpeed,

    /// <summary>Attacks a second.</summary>
    AttackSpeed,

    /// <summary>How far it reaches, in cells.</summary>
    AttackDistance,

    /// <summary>The damage of a plain attack.</summary>
    AttackPoint,

    /// <summary>The length of its own skills' cooldowns, as a factor.</summary>
    SkillCDRatio,

    /// <summary>The mana that it gains from hits that it deals, as a factor.</summary>
    DamageMpRecoverRatio,

    /// <summary>The mana that it gains from hits that it suffers, as a factor.</summary>
    SufferMpRecoverRatio,

    /// <summary>The share of its plain attacks' damage that heals it.</summary>
    NormalAttackHpSealRatio,

    /// <summary>Added to the pauses between its decisions, in seconds.</summary>
    AiDelay,

    Max,
}

/// <summary>The term that a modifier goes to: ((base + Base) x (1 + AddBaseRatio) + Add1) x the product of (1 + AddRatio1).</summary>
public enum AttrParam
{
    /// <summary>Points, added before all shares.</summary>
    Base,

    /// <summary>A share of the base.</summary>
    AddBaseRatio,

    /// <summary>Points, added after that.</summary>
    Add1,

    /// <summary>A share of the whole; several multiply.</summary>
    AddRatio1,
}

public enum AttrStrategy
{
    Normal,
    InvNormal,
    Dynamic,
}
