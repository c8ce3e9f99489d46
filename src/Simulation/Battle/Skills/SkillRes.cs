namespace Vexmoor.Simulation;

[Flags]
public enum SkillFlag
{
    /// <summary>The skill's entities live in the group that the unit's skills share.</summary>
    SharedEntityGroup = 1,

    /// <summary>Starts in cooldown, without a charge.</summary>
    InitCd = 2,
    NoForbidden = 4,
    NoPause = 8,
}

[Flags]
public enum SkillPreCastFlag
{
    LookAtTarget = 1,
    KeepLookAtTarget = 2,
    CheckTarget = 4,
    ReselectTargetOnInvalid = 8,
    PreCastAnimTimeScaled = 16,
}

[Flags]
public enum SkillSource : uint
{
    Unit = 1,
    Equipment = 2,
    Other = 4,
    All = uint.MaxValue,
}

/// <summary>An entity that is created with a skill and lives as long as it.</summary>
public sealed class SkillEntityRes
{
    [ResId(typeof(EntityRes))] public uint ResId;
    public bool Enable;
    [FixedNumber] public long Height;
}

/// <summary>The record of a skill: its kind, that kind's parameters, and what all kinds share.</summary>
[Resource("Config/Metas/SkillRes", ".bin", ResStorageType.Editor)]
[SerializableMeta(typeof(Skill))]
public sealed class SkillRes : SerializableMeta
{
    public uint ResId;
    public string Name;
    [NoEffect("texts")] public string Desc;
    [NoEffect("texts")] public string Desc2;
    public string[] DescParams = [];
    public uint IconId;
    public SkillSource SkillSrc = SkillSource.Unit;
    public string IconResName;
    public int CdMs;

    /// <summary>Passive skills pay it too, without asking whether the mana is there.</summary>
    [FixedNumber] public long MpCost = 100 * FixedMath.One;
    public int MaxStoreCount = 1;
    public SkillFlag Flag;
    public int PreCastTimeMs;
    public SkillPreCastFlag PreCastFlag;
    public SkillPreCastEffectItem[] PreCastEffects = [];
    public int PostCastTimeMs;
    public SkillEntityRes[] Ents = [];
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
