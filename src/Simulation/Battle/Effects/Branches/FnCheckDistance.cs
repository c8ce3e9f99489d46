namespace Vexmoor.Simulation;

public sealed class FnCheckDistanceMeta
{
    /// <summary>From whom it is measured.</summary>
    public EntitySelection SourceType = EntitySelection.Executer;

    /// <summary>To whom it is measured.</summary>
    public EntitySelection TargetType = EntitySelection.Target;

    /// <summary>Whether the limit grows and shrinks with the size of <see cref="SourceType"/>.</summary>
    public bool ApplyScale;

    /// <summary>The limit, in cells.</summary>
    [FixedNumber] public long Dist;

    /// <summary>Run when the distance is at most the limit.</summary>
    public FunctionRes[] LEFuncs = [];

    /// <summary>Run when it is greater.</summary>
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
