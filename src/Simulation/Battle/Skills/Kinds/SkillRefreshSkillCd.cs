namespace Vexmoor.Simulation;

public sealed class SkillRefreshSkillCdMeta
{
    /// <summary>The sources of the skills that get their charge back.</summary>
    public SkillSource SkillSrc = SkillSource.All;
}

/// <summary>Gives the next skill that its owner casts the charge back, then cools down itself.</summary>
[ResMeta(typeof(SkillRefreshSkillCdMeta))]
public sealed class SkillRefreshSkillCd : PassiveSkill
{
    private readonly Action<Skill> _onCastSkill;

    public SkillRefreshSkillCd()
    {
        _onCastSkill = OnCastSkill;
    }

    protected override void EnterUsing() => Entity.Skill.SkillCastCallback += _onCastSkill;

    protected override void ExitUsing() => Entity.Skill.SkillCastCallback -= _onCastSkill;

    private void OnCastSkill(Skill cast)
    {
        if ((cast.Res.SkillSrc & ((SkillRefreshSkillCdMeta)Res.Meta).SkillSrc) == 0)
        {
            return;
        }

        cast.IncStoreCount(1);
        BeginCoolDown();
    }
}
