namespace Vexmoor.Engine;

/// <summary>From where and through which lens a picture is taken. In view space x goes right, y up and z ahead.</summary>
public readonly struct RenderView
{
    public RenderView(Vector3 eye, Quaternion rotation, in Matrix4x4 projection)
    {
        var world = Matrix4x4.CreateFromQuaternion(rotation);
        Eye = eye;
        Right = new Vector3(world.M11, world.M12, world.M13);
        Up = new Vector3(world.M21, world.M22, world.M23);
        Forward = new Vector3(world.M31, world.M32, world.M33);
        View = Matrix4x4.CreateTranslation(-eye) * Matrix4x4.Transpose(world);
        Projection = projection;
        ViewProjection = View * projection;
    }

    public Vector3 Eye { get; }

    public Vector3 Right { get; }

    public Vector3 Up { get; }

    public Vector3 Forward { get; }

    public Matrix4x4 View { get; }

    public Matrix4x4 Projection { get; }

    public Matrix4x4 ViewProjection { get; }

    public bool IsOrthographic => Projection.M34 == 0;

    public static Matrix4x4 Perspective(float verticalDegrees, float aspect, float near, float far)
    {
        float zoom = 1 / MathF.Tan(float.DegreesToRadians(verticalDegrees) / 2);
        float depth = far - near;
        return new Matrix4x4(zoom / aspect, 0, 0, 0, 0, zoom, 0, 0, 0, 0, (far + near) / depth, 1, 0, 0, -2 * far * near / depth, 0);
    }

    public static Matrix4x4 Orthographic(float halfHeight, float aspect, float near, float far)
    {
        float depth = far - near;
        return new Matrix4x4(
            1 / (halfHeight * aspect), 0, 0, 0,
            0, 1 / halfHeight, 0, 0,
            0, 0, 2 / depth, 0,
            0, 0, -(far + near) / depth, 1);
    }

    /// <summary>How far ahead of the eye a point lies.</summary>
    public float DepthOf(Vector3 point) => Vector3.Dot(point - Eye, Forward);

    /// <summary>The unit direction in which the point is seen.</summary>
    public Vector3 DirectionTo(Vector3 point) => IsOrthographic || point == Eye ? Forward : Vector3.Normalize(point - Eye);

    /// <summary>(0, 0) is the bottom left of the picture, (1, 1) its top right; z is the depth.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        var clip = Vector4.Transform(point, ViewProjection);
        Vector2 flat = clip.W == 0 ? Vector2.Zero : clip.AsVector2() / clip.W;
        return new Vector3((flat + Vector2.One) / 2, DepthOf(point));
    }

    /// <summary>Where an area of the plane z = 0 lies in the picture of a view that looks straight at that plane.</summary>
    public Rect WorldToViewport(Rect area) =>
        Rect.FromMinMax(WorldToViewport(area.Min.WithZ(0)).XY, WorldToViewport(area.Max.WithZ(0)).XY);

    public Vector3 ViewportToWorld(Vector3 point)
    {
        float reach = IsOrthographic ? 1 : point.Z;
        float x = ((point.X * 2) - 1 - Projection.M31 - Projection.M41) / Projection.M11 * reach;
        float y = ((point.Y * 2) - 1 - Projection.M32 - Projection.M42) / Projection.M22 * reach;
        return Eye + (Right * x) + (Up * y) + (Forward * point.Z);
    }

    /// <summary>False only when the box lies wholly outside the picture.</summary>
    public bool Sees(in Bounds bounds)
    {
        var rows = Matrix4x4.Transpose(ViewProjection);
        var center = new Vector4(bounds.Center, 1);
        var extents = new Vector4(bounds.Extents, 0);
        for (int axis = 0; axis < 3; axis++)
        {
            (Vector4 low, Vector4 high) = (rows.W + rows[axis], rows.W - rows[axis]);
            if (Vector4.Dot(low, center) + Vector4.Dot(Vector4.Abs(low), extents) < 0
                || Vector4.Dot(high, center) + Vector4.Dot(Vector4.Abs(high), extents) < 0)
            {
                return false;
            }
        }

        return true;
    }
}
