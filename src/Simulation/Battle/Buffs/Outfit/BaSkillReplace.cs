namespace Vexmoor.Simulation;

public sealed class BaSkillReplaceMeta
{
    /// <summary>The slot, counted from 0.</summary>
    public int Slot;

    /// <summary>The skill that goes into it.</summary>
    [ResId(typeof(SkillRes))] public uint SkillId;

    /// <summary>Of several changes the one with the highest priority counts.</summary>
    public int Priority;

    /// <summary>Make a new skill; otherwise take the owner's own of that id.</summary>
    public bool CreateSkill = true;

    /// <summary>Whether a new skill's effects take the looks of the owner's skin.</summary>
    public bool UseSkin = true;
}

/// <summary>Puts another skill into one of the owner's slots. Without such a skill the slot stays as it is.</summary>
[ResMeta(typeof(BaSkillReplaceMeta))]
public sealed class BaSkillReplace : BuffAction<BaSkillReplaceMeta>
{
    private Skill _skill;

    protected override void Warmup(BaSkillReplaceMeta meta, uint skinId) => Warmupper.WarmupSkill(meta.SkillId, skinId);

    protected override void OnStart()
    {
        ComSkill skills = Owner.Skill;
        int slot = Meta.Slot;
        int priority = Meta.Priority;
        uint version = VersionId;
        Skill skill = Meta.CreateSkill ? skills?.AddSkill(Meta.SkillId, Meta.UseSkin) : skills?.GetSkillByBaseId(Meta.SkillId);
        if (skill != null && version == VersionId)
        {
            _skill = skill;
            skills.ReplaceSkill(slot, skill, priority);
        }
    }

    protected override void OnStop()
    {
        Skill skill = _skill;
        _skill = null;
        if (skill == null || Owner.Skill is not { } skills)
        {
            return;
        }

        skills.RevertSkill(Meta.Slot, skill, Meta.Priority);
        if (Meta.CreateSkill)
        {
            skills.RemoveSkill(skill);
        }
    }
}
