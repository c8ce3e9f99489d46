namespace Vexmoor.Simulation;

/// <summary>The conditions that an entity can be in.</summary>
public enum EntityAbnormityType
{
    None,
    ForbidMove,
    ForbidAttack,
    ForbidOnlySkill,
    ForbidNormalBuff,
    IgnoreDamage,
    ForbidSelection,
    ForbidSkillSelection,
    Invisable,
    Hidden,
    Expose,
    IgnoreCtrl,
    PauseMove,
    PauseAttack,
    PauseSkill,
    IgnoreEnemyDodge,
    IgnoreMpCost,
    IgnoreDecHpDeath,
    ForbidPassiveBuffSkill,
    ForbidSkill,
    ForbidOnlyEquipemt,
    Count,
}

/// <summary>The same conditions as bits.</summary>
[Flags]
public enum EntityAbnormityTypeMask : uint
{
    ReverseMove = 1,
    ForbidMove = 1 << EntityAbnormityType.ForbidMove,
    ForbidAttack = 1 << EntityAbnormityType.ForbidAttack,
    ForbidOnlySkill = 1 << EntityAbnormityType.ForbidOnlySkill,
    ForbidNormalBuff = 1 << EntityAbnormityType.ForbidNormalBuff,
    IgnoreDamage = 1 << EntityAbnormityType.IgnoreDamage,
    ForbidSelection = 1 << EntityAbnormityType.ForbidSelection,
    ForbidSkillSelection = 1 << EntityAbnormityType.ForbidSkillSelection,
    Invisable = 1 << EntityAbnormityType.Invisable,
    Hidden = 1 << EntityAbnormityType.Hidden,
    Expose = 1 << EntityAbnormityType.Expose,
    IgnoreCtrl = 1 << EntityAbnormityType.IgnoreCtrl,
    PauseMove = 1 << EntityAbnormityType.PauseMove,
    PauseAttack = 1 << EntityAbnormityType.PauseAttack,
    PauseSkill = 1 << EntityAbnormityType.PauseSkill,
    IgnoreEnemyDodge = 1 << EntityAbnormityType.IgnoreEnemyDodge,
    IgnoreMpCost = 1 << EntityAbnormityType.IgnoreMpCost,
    IgnoreDecHpDeath = 1 << EntityAbnormityType.IgnoreDecHpDeath,
    ForbidPassiveBuffSkill = 1 << EntityAbnormityType.ForbidPassiveBuffSkill,
    ForbidSkill = 1 << EntityAbnormityType.ForbidSkill,
    ForbidOnlyEquipemt = 1 << EntityAbnormityType.ForbidOnlyEquipemt,
}
