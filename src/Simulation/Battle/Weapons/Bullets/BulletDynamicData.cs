/*
 * Carries launch values into InitBullet. The factories set at most target and direction, so Group
 * and IgnoreTarget stay null unless the launcher fills them in.
 */
namespace Vexmoor.Simulation;

/// <summary>What a launcher tells a new bullet.</summary>
public struct BulletDynamicData
{
    public BulletGroup Group;
    public ComUnit Target;

    /// <summary>Need not be normalised.</summary>
    public Vector2d TargetDirAxis;
    public ComUnit? IgnoreTarget;

    public static BulletDynamicData CreateBulletData(Entity source) => default;

    public static BulletDynamicData CreateBulletData(Entity source, ComUnit target)
    {
        // The direction is taken once, from the positions at launch, and keeps its full length.
        return new BulletDynamicData { Target = target, TargetDirAxis = target.Entity.Trans.Pos - source.Trans.Pos };
    }

    public static BulletDynamicData CreateBulletData(Entity source, Vector2d dirAxis) => new() { TargetDirAxis = dirAxis };
}
