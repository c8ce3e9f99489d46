/*
 * Picks the caster itself as target. The same filter test decides both whether it is found and
 * whether a target remains valid.
 */
namespace Vexmoor.Simulation;

public sealed class StfSelfMeta : FinderMeta;

/// <summary>The caster, when it passes the filters.</summary>
[ResMeta(typeof(StfSelfMeta))]
public sealed class StfSelf : SkillTargetFinder<StfSelfMeta>
{
    protected override Entity? FindResult(Skill s, StfSelfMeta meta) => meta.Passes(s, s.Entity) ? s.Entity : null;

    protected override bool CheckResultValid(Skill s, StfSelfMeta meta, Entity target) => meta.Passes(s, target);
}
