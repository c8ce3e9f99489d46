namespace Vexmoor.Simulation;

public sealed class FnAddSkillMeta
{
    public EntitySelection Ent = EntitySelection.Target;
    [ResId(typeof(SkillRes))] public uint SkillId;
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
