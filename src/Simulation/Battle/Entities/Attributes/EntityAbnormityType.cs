namespace Vexmoor.Simulation;

/// <summary>The conditions that an entity can be in.</summary>
public enum EntityAbnormityType
{
    None,

    /// <summary>Can't walk.</summary>
    ForbidMove,

    /// <summary>Can't attack.</summary>
    ForbidAttack,

    /// <summary>Can't cast its own skills; those of equipment still work.</summary>
    ForbidOnlySkill,

    /// <summary>Gets no removable buffs.</summary>
    ForbidNormalBuff,

    /// <summary>Hits do no damage.</summary>
    IgnoreDamage,

    /// <summary>Searches pass it by, and weapons can't aim at it.</summary>
    ForbidSelection,

    /// <summary>Isn't chosen as the target of a skill.</summary>
    ForbidSkillSelection,

    /// <summary>Nobody sees it.</summary>
    Invisable,

    /// <summary>Enemies don't see it.</summary>
    Hidden,

    /// <summary>Enemies see it although it is <see cref="Hidden"/>.</summary>
    Expose,

    /// <summary>Moves, attacks and casts although it is forbidden.</summary>
    IgnoreCtrl,

    /// <summary>Something else moves it; nothing lifts that.</summary>
    PauseMove,

    /// <summary>Holds its attacks; nothing lifts that.</summary>
    PauseAttack,

    /// <summary>Holds its skills; nothing lifts that.</summary>
    PauseSkill,

    /// <summary>Its attacks can't be dodged.</summary>
    IgnoreEnemyDodge,

    /// <summary>Loses no mana.</summary>
    IgnoreMpCost,

    /// <summary>Hits leave it a last point of health.</summary>
    IgnoreDecHpDeath,

    /// <summary>Its passive skills that hold buffs rest.</summary>
    ForbidPassiveBuffSkill,

    /// <summary>Can't cast any skill.</summary>
    ForbidSkill,

    /// <summary>Can't cast the skills of its equipment.</summary>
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
