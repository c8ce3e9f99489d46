namespace Vexmoor.Simulation;

/// <summary>The skills that an entity is made with.</summary>
public sealed class SkillResMeta
{
    public int SlotCnt = 3;
    [ResId(typeof(SkillRes))] public List<uint> PassiveSkills = [];

    /// <summary>One for each slot, in order.</summary>
    [ResId(typeof(SkillRes))] public List<uint> ActiveSkills = [];
    [ResId(typeof(SkillRes))] public List<uint> ExtraSkill = [];

    /// <summary>The skills that a card shows: the first passive one and all active ones.</summary>
    public List<uint> DefaultSkills => [.. PassiveSkills.Take(1), .. ActiveSkills];
}
