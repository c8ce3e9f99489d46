namespace Vexmoor.Simulation;

public sealed class FnAddSkillMeta
{
    /// <summary>Who gets the skill.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The skill.</summary>
    [ResId(typeof(SkillRes))] public uint SkillId;

    /// <summary>Whether its effects take the looks of the owner's skin.</summary>
    public bool UseSkin = true;
}

/// <summary>Grants a skill, without a slot.</summary>
[ResMeta(typeof(FnAddSkillMeta))]
public sealed class FnAddSkill : Function<FnAddSkillMeta>
{
    protected override bool Exec(FnAddSkillMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComSkill skills = BattleCommon.GetEntity(meta.Ent, executor, target)?.Skill;
        skills?.AddSkill(meta.SkillId, meta.UseSkin);
        return skills != null;
    }

    protected override void Warmup(FnAddSkillMeta meta, uint skinId) => Warmupper.WarmupSkill(meta.SkillId, skinId);
}
