namespace Vexmoor.Simulation;

/// <summary>Where a sector points.</summary>
public enum FnSectorType
{
    /// <summary>Where <see cref="FnSearchUnitInSectorMeta.DirSrc"/> faces.</summary>
    EntityDir,

    /// <summary>From <see cref="FnSearchUnitInSectorMeta.DirSrc"/> to <see cref="FnSearchUnitInSectorMeta.DirTgt"/>.</summary>
    TwoEntityDir,
}

public sealed class FnSearchUnitInSectorMeta : UnitSearchMeta
{
    /// <summary>The outer radius, in cells.</summary>
    [FixedNumber] public long Radius = FixedMath.One;

    /// <summary>Moves the apex back by this distance, so that the inner arc passes through the centre entity.</summary>
    [FixedNumber] public long InnerRadius;

    /// <summary>The full opening.</summary>
    [FixedRad] public long Angle = FixedMath.PiOver2;

    /// <summary>Where the sector's middle points.</summary>
    public FnSectorType DirType;

    /// <summary>Who gives the direction.</summary>
    public EntitySelection DirSrc = EntitySelection.Executer;

    /// <summary>The other end of a direction between two.</summary>
    public EntitySelection DirTgt = EntitySelection.Target;

    /// <summary>Who is left out.</summary>
    public EntitySelection Ignore;
}

/// <summary>Runs functions on every unit in a sector or ring sector.</summary>
[ResMeta(typeof(FnSearchUnitInSectorMeta))]
public sealed class FnSearchUnitInSector : Function<FnSearchUnitInSectorMeta>
{
    protected override bool Exec(FnSearchUnitInSectorMeta meta, BattleArea area, Entity executor, Entity target)
    {
        Entity anchor = BattleCommon.GetEntity(meta.Ent, executor, target);
        if (anchor == null || Direction(meta, executor, target) is not { } direction)
        {
            return false;
        }

        Entity ignored = BattleCommon.GetEntity(meta.Ignore, executor, target);
        Vector2d apex = anchor.Trans.Pos - direction.FixMul(Math.Max(meta.InnerRadius, 0));
        long leastCos = FixedMath.FixCos(meta.Angle / 2);
        long inner = FixedMath.FixSquare(meta.InnerRadius);
        long outer = FixedMath.FixSquare(meta.Radius);
        for (int i = 0; i < area.UnitList.Count; i++)
        {
            Entity candidate = area.UnitList[i].Entity;
            Vector2d offset = candidate.Trans.Pos - apex;
            long distance = offset.SqrMagnitude();
            if (candidate == ignored || distance < inner || distance > outer)
            {
                continue;
            }

            if (FixedMath.FixDiv(offset.Dot(direction), FixedMath.FixSqrt(distance)) >= leastCos && meta.Accepts(area, executor, candidate))
            {
                ExecFunction(meta.Fn, area, executor, candidate);
            }
        }
        return true;
    }

    protected override void Warmup(FnSearchUnitInSectorMeta meta, uint skinId) => Warmupper.WarmupFunction(meta.Fn, skinId);

    private static Vector2d? Direction(FnSearchUnitInSectorMeta meta, Entity executor, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.DirSrc, executor, target);
        Entity to = BattleCommon.GetEntity(meta.DirTgt, executor, target);
        return meta.DirType switch
        {
            FnSectorType.EntityDir => from?.Trans.Direction,
            FnSectorType.TwoEntityDir => (to?.Trans.Pos - from?.Trans.Pos)?.Normalized,
            _ => Vector2d.Zero,
        };
    }
}
