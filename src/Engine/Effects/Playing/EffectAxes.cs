namespace Vexmoor.Engine;

/// <summary>Three unit directions: x right, y up, z ahead.</summary>
public readonly record struct EffectAxes(Vector3 Right, Vector3 Up, Vector3 Ahead)
{
    public static EffectAxes World => new(Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);

    /// <summary>Ahead is the direction as it runs along the ground; none when it is upright.</summary>
    public static EffectAxes? Along(Vector3 direction, Vector3 up)
    {
        Vector3 right = Vector3.Cross(up, direction).Normalized;
        return right == Vector3.Zero ? null : new EffectAxes(right, up, Vector3.Cross(right, up));
    }

    public Vector3 ToWorld(Vector3 local) => (Right * local.X) + (Up * local.Y) + (Ahead * local.Z);
}
