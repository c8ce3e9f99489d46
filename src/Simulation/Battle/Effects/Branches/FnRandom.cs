/*
 * One roll against Prob picks TFuncs or FFuncs, whose result is returned.
 */
namespace Vexmoor.Simulation;

public sealed class FnRandomMeta : BranchMeta
{
    /// <summary>The chance of a yes.</summary>
    [FixedNumber] public long Prob = FixedMath.One / 2;
}

/// <summary>Branches by chance. Always draws once.</summary>
[ResMeta(typeof(FnRandomMeta))]
public sealed class FnRandom : Function<FnRandomMeta>
{
    protected override bool Exec(FnRandomMeta meta, BattleArea area, Entity executor, Entity target)
    {
        // The area's generator also serves FnCreateBullet, so an extra draw here would shift its
        // random directions.
        return meta.Run(area.Random.Roll(meta.Prob), area, executor, target);
    }

    protected override void Warmup(FnRandomMeta meta, uint skinId) => meta.Warmup(skinId);
}
