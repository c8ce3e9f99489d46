using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>Grass that grows from every vertex of a source mesh. Its mesh is in world space, so its object stands at the origin.</summary>
public abstract class Grass : Component
{
    /// <summary>Holds the source mesh, and a material with the shader "Scene/Grass".</summary>
    public MeshRenderer? OriginMeshRenderer;

    public Texture? GrassMap;
    public Texture? GrassAlphaMap;
    public float Height = 0.4f;
    public float Width = 0.08f;

    /// <summary>How far the tips sway along x, y and z; w is the speed.</summary>
    public Vector4 Wind;

    public Mesh? Mesh { get; private set; }

    public Material? Material { get; private set; }

    protected abstract void Plant(Vector3[] roots, List<GrassVertex> vertices, List<int> indices);

    protected override void OnCreate()
    {
        if (OriginMeshRenderer is not { Mesh: { } ground } origin)
        {
            Log.Error($"The grass '{Name}' needs an OriginMeshRenderer with a mesh to grow from.");
            return;
        }

        List<GrassVertex> vertices = [];
        List<int> indices = [];
        Plant([.. ground.GetPositions().Select(origin.Transform.TransformPoint)], vertices, indices);
        Mesh = new Mesh { Name = Name };
        Mesh.SetVertices<GrassVertex>(CollectionsMarshal.AsSpan(vertices));
        Mesh.SetIndices(CollectionsMarshal.AsSpan(indices));

        Material = origin.Material;
        Material.MainTexture = GrassMap;
        Material.Values.SetTexture("_AlphaTex", GrassAlphaMap ?? Texture2D.White);
        Material.Values.SetFloat("_Height", Height);
        Material.Values.SetFloat("_Width", Width);
        Material.Values.SetVector("_Wind", Wind);

        MeshRenderer renderer = SceneObject.GetOrAddComponent<MeshRenderer>();
        renderer.Mesh = Mesh;
        renderer.SharedMaterial = MaterialFor(renderer);
    }

    protected virtual Material? MaterialFor(MeshRenderer renderer) => Material;

    protected override void OnDestroy() => Mesh?.Destroy();
}

/// <param name="Sway">How much the wind moves the vertex, and the blade's own phase from 0 to 1.</param>
/// <param name="Grow">Widths to the right and heights upwards by which the shader moves the vertex.</param>
public record struct GrassVertex(Vector3 Position, Vector2 Uv, Vector2 Sway, Vector2 Grow = default) : IVertex
{
    public static VertexLayout Layout { get; } =
        new(new(VertexType.Float, 3), new(VertexType.Float, 2), new(VertexType.Float, 2), new(VertexType.Float, 2));
}
