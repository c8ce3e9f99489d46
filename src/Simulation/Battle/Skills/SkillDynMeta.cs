namespace Vexmoor.Simulation;

public struct SkillDynItem
{
    public int SlotIdx;
    [ResId(typeof(SkillRes))] public uint SkillId;
    [FixedNumber] public long StoreRatio;
}

/// <summary>Skills that the creator of one entity gives it beside, or instead of, those of its record.</summary>
public sealed class SkillDynMeta : DynMeta
{
    public bool ForbidActiveSkill;
    public SkillDynItem[] Skills = [];
    [ResId(typeof(SkillRes))] public uint[] ExtSkills = [];

    /// <summary>Charge that the skill of the last slot starts with.</summary>
    [FixedNumber] public long UltimateSkillEnergyRatio;
}
