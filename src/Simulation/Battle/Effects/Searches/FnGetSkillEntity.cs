namespace Vexmoor.Simulation;

public sealed class FnGetSkillEntityMeta
{
    /// <summary>Whose skill.</summary>
    public EntitySelection Ent = EntitySelection.Target;

    /// <summary>The skill. Left out: the group that the unit's skills share.</summary>
    [ResId(typeof(SkillRes))] public uint SkillId;

    /// <summary>Which of its entities count: those that pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>Run on each of them.</summary>
    public FunctionRes[] Fn = [];
}

/// <summary>Runs functions on the living entities that a skill keeps.</summary>
[ResMeta(typeof(FnGetSkillEntityMeta))]
public sealed class FnGetSkillEntity : Function<FnGetSkillEntityMeta>
{
    protected override bool Exec(FnGetSkillEntityMeta meta, BattleArea area, Entity executor, Entity target)
    {
        ComSkill skills = BattleCommon.GetEntity(meta.Ent, executor, target)?.Skill;
        if (skills == null)
        {
            return false;
        }

        SkillEntityGroup group = meta.SkillId == 0 ? skills.EntityGroup : skills.GetSkillByBaseId(meta.SkillId)?.EntityGroup;
        for (int i = 0; group != null && i < group.ChildList.Count; i++)
        {
            i = group.GetNextValidEntity(i, meta.Filter, executor, out Entity member);
            if (member != null)
            {
                ExecFunction(meta.Fn, area, executor, member);
            }
        }
        return true;
    }

    protected override void Warmup(FnGetSkillEntityMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);
}
