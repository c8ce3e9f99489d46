/*
 * Ties one buff to the skill's time in use: entering adds it, leaving removes it. OnUpdate watches
 * the suppression and moves the skill to Invalid while it lasts, then to Ready, from where the
 * passive base switches it on again.
 */
namespace Vexmoor.Simulation;

public sealed class SkillBuffMeta
{
    /// <summary>The buff, given at level 1.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;
}

/// <summary>Keeps a buff on its owner, except while the owner's passive buffs are forbidden.</summary>
[ResMeta(typeof(SkillBuffMeta))]
public sealed class SkillBuff : PassiveSkill
{
    private bool IsSuppressed => OwnerHas(EntityAbnormityType.ForbidPassiveBuffSkill);

    public override void WarmupSkillRes(SkillRes res, uint skinId) => Warmupper.WarmupBuff(BuffId(res), skinId);

    protected override void EnterUsing()
    {
        // Suppression may already hold on entry; the buff is then skipped, and OnUpdate moves the
        // skill to Invalid.
        if (!IsSuppressed)
        {
            Entity.Buff.AddBuff(BuffId(Res), SkinId, Entity, 1, 0);
        }
    }

    protected override void ExitUsing() => Entity.Buff.RemoveBuff(BuffId(Res), Entity);

    protected override void OnUpdate()
    {
        if (State == SkillState.Using && IsSuppressed)
        {
            ChangeState(SkillState.Invalid);
        }
        else if (State == SkillState.Invalid && !IsSuppressed)
        {
            ChangeState(SkillState.Ready);
        }
    }

    private static uint BuffId(SkillRes res) => ((SkillBuffMeta)res.Meta).BuffId;
}
