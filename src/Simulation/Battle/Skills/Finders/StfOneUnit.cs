namespace Vexmoor.Simulation;

public sealed class StfOneUnitMeta : UnitFinderMeta;

/// <summary>The first unit in range.</summary>
[ResMeta(typeof(StfOneUnitMeta))]
public sealed class StfOneUnit : SkillTargetFinder<StfOneUnitMeta>
{
    protected override Entity? FindResult(Skill s, StfOneUnitMeta meta)
    {
        // The number is not needed, but every client draws it.
        s.BattleArea.Random.NextRandom();
        return StfRandomUnit.Pick(s, meta, s.BattleArea, RangeBound(s), draw: 0);
    }

    protected override bool CheckResultValid(Skill s, StfOneUnitMeta meta, Entity target) => InRange(s, target) && meta.Accepts(s, target);
}
