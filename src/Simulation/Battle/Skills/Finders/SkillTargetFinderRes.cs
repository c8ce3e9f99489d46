namespace Vexmoor.Simulation;

/// <summary>A configured finder. Without a class the caster is the target, and any target stays valid.</summary>
[SerializableMeta(typeof(SkillTargetFinder))]
public sealed class SkillTargetFinderRes : SharedClassRes<SkillTargetFinder>
{
    public SkillTargetFinder? FinderInstance => Instance;

    public Entity? FindResult(Skill s) => FinderInstance == null ? s.Entity : FinderInstance.FindResult(s, this);

    public bool CheckResultValid(Skill s, Entity target) => FinderInstance?.CheckResultValid(s, this, target) ?? true;
}
