namespace Vexmoor.Simulation;

public sealed class TfRelativePositionMeta
{
    /// <summary>Whose facing counts.</summary>
    public EntitySelection Src = EntitySelection.Executer;

    /// <summary>Who must stand in the sector.</summary>
    public EntitySelection Tgt = EntitySelection.Target;

    /// <summary>Where the middle of the sector is, clockwise from the facing.</summary>
    [FixedRad] public long DirAngle;

    /// <summary>The least distance, in cells.</summary>
    [FixedNumber] public long Dis;

    /// <summary>The sector's opening. The default is next to nothing, so every record sets it.</summary>
    [FixedRad] public long Angle = 90;

    /// <summary>Added to the opening.</summary>
    [FixedRad] public long FaultToleranceAngle = 2;
}

/// <summary>An entity stands in a sector that turns with the facing of another.</summary>
[ResMeta(typeof(TfRelativePositionMeta))]
public sealed class TfRelativePosition : TargetFilter<TfRelativePositionMeta>
{
    protected override bool Check(TfRelativePositionMeta meta, BattleArea area, Entity src, Entity target)
    {
        Entity from = BattleCommon.GetEntity(meta.Src, src, target);
        Entity to = BattleCommon.GetEntity(meta.Tgt, src, target);
        if (from == null || to == null)
        {
            return false;
        }

        Vector2d offset = to.Trans.Pos - from.Trans.Pos;
        Vector2d facing = from.Trans.Direction;
        bool onWrongSide = facing.Cross(offset) > 0 ? meta.DirAngle > 0 : meta.DirAngle < 0;
        if (onWrongSide || to.Trans.Pos.Distance(from.Trans.Pos) < meta.Dis)
        {
            return false;
        }

        long angle = FixedMath.FixAcos(offset.Normalized.Dot(facing.Normalized));
        long half = (meta.Angle + meta.FaultToleranceAngle) / 2;
        long middle = FixedMath.Abs(meta.DirAngle);
        return angle >= Math.Max(0, middle - half) && angle <= middle + half;
    }
}
