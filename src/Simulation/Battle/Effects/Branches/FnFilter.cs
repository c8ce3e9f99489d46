namespace Vexmoor.Simulation;

public sealed class FnFilterMeta : BranchMeta
{
    /// <summary>The filters; the target must pass all of them.</summary>
    public TargetFilterRes[] Res = [];
}

/// <summary>Branches on whether there is a target that passes the filters.</summary>
[ResMeta(typeof(FnFilterMeta))]
public sealed class FnFilter : Function<FnFilterMeta>
{
    protected override bool Exec(FnFilterMeta meta, BattleArea area, Entity executor, Entity target)
    {
        return meta.Run(target != null && TargetFilter.Check(meta.Res, area, executor, target), area, executor, target);
    }

    protected override void Warmup(FnFilterMeta meta, uint skinId) => meta.Warmup(skinId);
}
