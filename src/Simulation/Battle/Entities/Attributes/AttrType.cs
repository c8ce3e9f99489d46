namespace Vexmoor.Simulation;

/// <summary>The numbers that an entity can have.</summary>
public enum AttrType
{
    None,
    MaxHp,
    Hp,
    HpRecoverSpeed,
    HpCureRatio,
    HpRecoverRatio,
    MaxMp,
    Mp,
    MpRecover,
    Armor,
    MagicResistance,
    Dodge,
    Scale,
    MoveSpeed,
    AttackSpeed,
    AttackDistance,
    AttackPoint,
    SkillCDRatio,
    DamageMpRecoverRatio,
    SufferMpRecoverRatio,
    NormalAttackHpSealRatio,
    AiDelay,
    Max,
}

/// <summary>The term that a modifier goes to: ((base + Base) x (1 + AddBaseRatio) + Add1) x the product of (1 + AddRatio1).</summary>
public enum AttrParam
{
    Base,
    AddBaseRatio,
    Add1,
    AddRatio1,
}

public enum AttrStrategy
{
    Normal,
    InvNormal,
    Dynamic,
}
