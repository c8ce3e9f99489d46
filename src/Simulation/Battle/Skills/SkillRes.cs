namespace Vexmoor.Simulation;

[Flags]
public enum SkillFlag
{
    /// <summary>The skill's entities live in the group that the unit's skills share.</summary>
    SharedEntityGroup = 1,

    /// <summary>Starts in cooldown, without a charge.</summary>
    InitCd = 2,

    /// <summary>Can be cast while silenced.</summary>
    NoForbidden = 4,

    /// <summary>Can be cast while the caster is busy with something else.</summary>
    NoPause = 8,
}

[Flags]
public enum SkillPreCastFlag
{
    /// <summary>The caster turns to the target as it begins.</summary>
    LookAtTarget = 1,

    /// <summary>The caster stays turned to the target.</summary>
    KeepLookAtTarget = 2,

    /// <summary>It is broken off when the target is no longer valid.</summary>
    CheckTarget = 4,

    /// <summary>With CheckTarget, another target is looked for first.</summary>
    ReselectTargetOnInvalid = 8,

    /// <summary>The animation is as long as the wind-up.</summary>
    PreCastAnimTimeScaled = 16,
}

[Flags]
public enum SkillSource : uint
{
    /// <summary>The unit's own.</summary>
    Unit = 1,

    /// <summary>From an item that the unit wears.</summary>
    Equipment = 2,

    Other = 4,
    All = uint.MaxValue,
}

/// <summary>An entity that is created with a skill and lives as long as it.</summary>
public sealed class SkillEntityRes
{
    /// <summary>Its record.</summary>
    [ResId(typeof(EntityRes))] public uint ResId;

    /// <summary>Whether it is switched on from the start.</summary>
    public bool Enable;

    /// <summary>How high above the ground it appears, in cells.</summary>
    [FixedNumber] public long Height;
}

/// <summary>The record of a skill: its kind, that kind's parameters, and what all kinds share.</summary>
[Resource("Config/Metas/SkillRes", ".bin", ResStorageType.Editor)]
[SerializableMeta(typeof(Skill))]
public sealed class SkillRes : SerializableMeta
{
    /// <summary>The skill's number; that of a piece's skill is card x 1000 + star x 100. The build hands out others.</summary>
    public uint ResId;

    /// <summary>For people only; players read what stands under texts.</summary>
    public string Name;

    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;

    /// <summary>Where the text's numbers come from. The build writes it.</summary>
    public string[] DescParams = [];

    /// <summary>The id that all stars of the skill go by. 0: its own.</summary>
    public uint IconId;

    /// <summary>Where the skill comes from, which decides what silences it. Only the unit's own follow its SkillCDRatio.</summary>
    public SkillSource SkillSrc = SkillSource.Unit;

    /// <summary>The picture's name. Left out: that of its piece.</summary>
    public string IconResName;

    /// <summary>The time in which one charge comes back.</summary>
    public int CdMs;

    /// <summary>The mana that a use costs. Passive skills pay it too, without asking whether it is there.</summary>
    [FixedNumber] public long MpCost = 100 * FixedMath.One;

    /// <summary>How many charges it can hold. Each use takes one.</summary>
    public int MaxStoreCount = 1;

    /// <summary>Exceptions to how skills usually work.</summary>
    public SkillFlag Flag;

    /// <summary>The wind-up, in which the caster does nothing else. 0: none.</summary>
    public int PreCastTimeMs;

    /// <summary>What happens to facing and target during the wind-up.</summary>
    public SkillPreCastFlag PreCastFlag;

    /// <summary>What is seen and heard during the wind-up.</summary>
    public SkillPreCastEffectItem[] PreCastEffects = [];

    /// <summary>The pause after a use, in which the caster does nothing else.</summary>
    public int PostCastTimeMs;

    /// <summary>Entities that the skill keeps from the start.</summary>
    public SkillEntityRes[] Ents = [];

    /// <summary>Chooses the target. Without one it is the caster.</summary>
    public SkillTargetFinderRes Finder = new();

    /// <summary>The id that all stars of a skill have in common.</summary>
    public uint BaseId => IconId != 0 ? IconId : ResId;

    public string LocalizadName => BattleServices.Texts.GetText($"Skill_{ResId}_Name");

    public string LocalizadDesc => BattleServices.Texts.GetText($"Skill_{ResId}_Desc");

    public string LocalizadDesc2 => BattleServices.Texts.ReplaceSkillDesc2(
        ObjectMemberReflector.Format(BattleServices.Texts.GetText($"Skill_{ResId}_Desc2"), this, DescParams));

    public string FormattedDesc => ObjectMemberReflector.Format(Desc2, this, DescParams);

    public bool Has(SkillFlag flag) => (Flag & flag) != 0;

    public bool Has(SkillPreCastFlag flag) => (PreCastFlag & flag) != 0;

    public string GetSkillIconName() => string.IsNullOrEmpty(IconResName) ? $"skill_h{ResId / 1000 % 1000:D3}" : IconResName;
}
