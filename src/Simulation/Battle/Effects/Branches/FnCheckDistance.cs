namespace Vexmoor.Simulation;

public sealed class FnCheckDistanceMeta
{
    public EntitySelection SourceType = EntitySelection.Executer;
    public EntitySelection TargetType = EntitySelection.Target;
    public bool ApplyScale;
    [FixedNumber] public long Dist;
    public FunctionRes[] LEFuncs = [];
    public FunctionRes[] GFuncs = [];
}

/// <summary>Branches on the distance between two entities.</summary>
[ResMeta(typeof(FnCheckDistanceMeta))]
public sealed class FnCheckDistance : Function<FnCheckDistanceMeta>
{
    protected override bool Exec(FnCheckDistanceMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.SourceType, executor, target);
        Entity to = BattleCommon.GetEntity(meta.TargetType, executor, target);
        if (from == null || to == null)
        {
            return false;
        }

        long limit = meta.ApplyScale ? FixedMath.FixMul(meta.Dist, from.Trans.Scale) : meta.Dist;
        return ExecFunction(from.Trans.Pos.Distance(to.Trans.Pos) > limit ? meta.GFuncs : meta.LEFuncs, area, executor, target);
    }
}
