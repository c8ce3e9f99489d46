/*
 * Applies the configured functions to the target and starts the cooldown within the same call, on
 * entering use.
 */
namespace Vexmoor.Simulation;

public sealed class SkillFunctionMeta : InstantSkillMeta;

/// <summary>Runs functions on the target.</summary>
[ResMeta(typeof(SkillFunctionMeta))]
public sealed class SkillFunction : InstantSkill<SkillFunctionMeta>
{
    protected override void EnterUsing()
    {
        ApplyTo(TargetEntity);
        BeginCoolDown();
    }
}
