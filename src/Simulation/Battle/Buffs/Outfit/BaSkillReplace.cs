namespace Vexmoor.Simulation;

public sealed class BaSkillReplaceMeta
{
    public int Slot;
    [ResId(typeof(SkillRes))] public uint SkillId;
    public int Priority;

    /// <summary>Make a new skill; otherwise take the owner's own of that id.</summary>
    public bool CreateSkill = true;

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
