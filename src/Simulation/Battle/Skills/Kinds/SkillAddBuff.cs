namespace Vexmoor.Simulation;

public sealed class SkillAddBuffMeta : InstantSkillMeta
{
    /// <summary>The buff, given at level 1.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>The cooldown begins only when the buff is gone.</summary>
    public bool CdOnEnd = true;
}

/// <summary>Puts a buff on the target and runs functions on it.</summary>
[ResMeta(typeof(SkillAddBuffMeta))]
public sealed class SkillAddBuff : InstantSkill<SkillAddBuffMeta>
{
    public override void WarmupSkillRes(SkillRes res, uint skinId)
    {
        base.WarmupSkillRes(res, skinId);
        Warmupper.WarmupBuff(((SkillAddBuffMeta)res.Meta).BuffResId, skinId);
    }

    protected override void EnterUsing()
    {
        if (TargetEntity is { } target)
        {
            target.Buff.AddBuff(Meta.BuffResId, SkinId, Entity, 1, 0);
            ApplyTo(target);
        }

        if (!Meta.CdOnEnd)
        {
            BeginCoolDown();
        }
    }

    protected override void UpdateUsing()
    {
        if (TargetEntity?.Buff.HasBuff(Meta.BuffResId) != true)
        {
            BeginCoolDown();
        }
    }
}
