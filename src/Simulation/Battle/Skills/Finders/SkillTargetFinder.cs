namespace Vexmoor.Simulation;

/// <summary>Chooses the entity that a skill is cast at, and says whether it is still good while the cast winds up.</summary>
[TypeRegister(typeof(SkillTargetFinder), true)]
public abstract class SkillTargetFinder
{
    public abstract Entity? FindResult(Skill s, SkillTargetFinderRes res);

    public abstract bool CheckResultValid(Skill s, SkillTargetFinderRes res, Entity target);

    /// <summary>Squared distances below this are in the skill's range; a skill without a range reaches everything.</summary>
    protected static long RangeBound(Skill s) => s.CastDistance > 0 ? FixedMath.FixSquare(s.CastDistance) + 1 : long.MaxValue;

    protected static long SqrDistance(Skill s, Entity other) => other.Trans.Pos.SqrDistance(s.Entity.Trans.Pos);

    protected static bool InRange(Skill s, Entity other) => SqrDistance(s, other) < RangeBound(s);
}

/// <summary>A finder with a parameter record.</summary>
public abstract class SkillTargetFinder<TMeta> : SkillTargetFinder where TMeta : class
{
    public sealed override Entity? FindResult(Skill s, SkillTargetFinderRes res) => res.Meta is TMeta meta ? FindResult(s, meta) : null;

    public sealed override bool CheckResultValid(Skill s, SkillTargetFinderRes res, Entity target)
    {
        return res.Meta is TMeta meta && CheckResultValid(s, meta, target);
    }

    protected abstract Entity? FindResult(Skill s, TMeta meta);

    protected abstract bool CheckResultValid(Skill s, TMeta meta, Entity target);
}
