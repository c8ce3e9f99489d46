namespace Vexmoor.Simulation;

/// <summary>Makes skills from their records.</summary>
public static class SkillManager
{
    /// <summary>None when there is no such record or it names no kind of skill.</summary>
    public static Skill? CreateSkill(Entity ent, uint resId, bool useSkin)
    {
        SkillRes res = BattleMetas.Instance.GetSkillRes(resId);
        Skill skill = ent.BattleArea.SkillPool.Alloc(res?.Type);
        skill?.Initialize(ent, res, useSkin);
        return skill;
    }
}
