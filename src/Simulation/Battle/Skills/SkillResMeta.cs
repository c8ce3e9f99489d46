namespace Vexmoor.Simulation;

/// <summary>The skills that an entity is made with.</summary>
public sealed class SkillResMeta
{
    /// <summary>How many slots for active skills there are.</summary>
    public int SlotCnt = 3;

    /// <summary>The skills that work by themselves. A card shows the first.</summary>
    [ResId(typeof(SkillRes))] public List<uint> PassiveSkills = [];

    /// <summary>The skills that are cast, one for each slot in order.</summary>
    [ResId(typeof(SkillRes))] public List<uint> ActiveSkills = [];

    /// <summary>Further skills, without a slot.</summary>
    [ResId(typeof(SkillRes))] public List<uint> ExtraSkill = [];

    /// <summary>The skills that a card shows: the first passive one and all active ones.</summary>
    public List<uint> DefaultSkills => [.. PassiveSkills.Take(1), .. ActiveSkills];
}
