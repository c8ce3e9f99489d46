namespace Vexmoor.Client;

/// <summary>The shadow of a box: its footprint in the x-y plane, swept along the light.</summary>
public class CubeShadow2D : Shadow2D
{
    public Vector2 Size = Vector2.One;
    public float Height = 1;

    private Mesh? _mesh;

    public override void UpdateShadow(Light2D light)
    {
        if (light.IsDirectional)
        {
            RebuildShaow(light.Transform.Forward, light.ShadowColor);
        }
    }

    /// <summary>A light that runs along the ground leaves the shadow as it is.</summary>
    public void RebuildShaow(Vector3 direction, Color color)
    {
        if (MathF.Abs(direction.Z) < 1e-5f)
        {
            return;
        }

        Vector2 reach = direction.XY * (Height / direction.Z), half = Size / 2;
        var back = new Vector2(reach.X > 0 ? -1 : 1, reach.Y > 0 ? -1 : 1);
        Vector2 side = new Vector2(back.Y, -back.X) * half;
        back *= half;
        _mesh ??= new Mesh { Name = "Shadow" };
        _mesh.SetVertices([At(side), At(back), At(-side), At(reach - side), At(reach - back), At(reach + side)]);
        _mesh.SetIndices([0, 2, 1, 3, 5, 4, 0, 3, 2, 0, 5, 3]);
        _mesh.Bounds = new Bounds((reach / 2).WithZ(0), (Vector2.Abs(reach) + Size).WithZ(0.1f));
        SceneObject.GetOrAddComponent<MeshRenderer>().Mesh = _mesh;

        Vertex At(Vector2 point) => new(point.WithZ(0), default, color);
    }

    protected override void OnCreate()
    {
        MeshRenderer renderer = SceneObject.GetOrAddComponent<MeshRenderer>();
        (renderer.SortingLayer, renderer.SortingOrder) = (SortingLayers.Ground, 0);
    }

    protected override void OnDestroy() => _mesh?.Destroy();
}

/// <summary>A round thing casts the shadow of the box around it.</summary>
public sealed class SphereShadow2D : CubeShadow2D;
