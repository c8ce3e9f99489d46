/*
 * Fills the base class's history slots with the watched entity's position and angle, and writes
 * them back through its transform.
 */
namespace Vexmoor.Simulation;

/// <summary>Records position and angle; going back is a warp.</summary>
[ResMeta(typeof(ResTransformRecorder))]
public sealed class ComTransformRecorder : ComRecorder<ResTransformRecorder>
{
    /// <summary>
    /// Record and Restore must keep to the same layout: x, y, then angle.
    /// </summary>
    protected override int ValuesPerFrame => 3;

    protected override void Record(Entity watched, Span<long> values)
    {
        values[0] = watched.Trans.Pos.x;
        values[1] = watched.Trans.Pos.y;
        values[2] = watched.Trans.Angle;
    }

    protected override void Restore(Entity watched, ReadOnlySpan<long> values)
    {
        watched.Trans.SetPosition(new Vector2d(values[0], values[1]), TransformType.Warp, Entity);
        watched.Trans.SetAngle(values[2], Entity);
    }
}

public sealed class ResTransformRecorder : ResRecorder;
