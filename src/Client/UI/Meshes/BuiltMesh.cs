using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>
/// Builds a mesh for the <see cref="Engine.MeshRenderer"/> of its object, which it adds when there is none: at creation, and
/// after a change just before a camera draws it. The one mesh is refilled, which allocates nothing, and ends with the component.
/// </summary>
public abstract class BuiltMesh : Component
{
    /// <summary>Set it after changing a field.</summary>
    [Runtime]
    public bool WantRebuild
    {
        get;
        set
        {
            field = value;
            if (value && IsCreated)
            {
                MeshRenderer.BoundsAreStale = true;
            }
        }
    }

    public Mesh Mesh => field ??= new Mesh { Name = GetType().Name };

    public MeshRenderer MeshRenderer => field ??= SceneObject.GetOrAddComponent<MeshRenderer>();

    /// <summary>Filled by <see cref="Build"/>; shared by all meshes.</summary>
    protected static List<Vertex> Vertices { get; } = [];

    /// <inheritdoc cref="Vertices"/>
    protected static List<int> Indices { get; } = [];

    /// <summary>Whether a setting that is watched without <see cref="WantRebuild"/> differs from the last build's.</summary>
    protected virtual bool IsOutdated => false;

    /// <summary>Otherwise the renderer keeps what it has.</summary>
    protected virtual bool CanBuild => true;

    /// <summary>Bounds that hold for every state; without them those of the vertices count.</summary>
    protected virtual Bounds? FixedBounds => null;

    public void Rebuild()
    {
        WantRebuild = false;
        if (!CanBuild)
        {
            return;
        }

        Vertices.Clear();
        Indices.Clear();
        Build();
        Mesh.SetVertices<Vertex>(CollectionsMarshal.AsSpan(Vertices));
        Mesh.SetIndices(CollectionsMarshal.AsSpan(Indices));
        Mesh.Bounds = FixedBounds ?? Mesh.Bounds;
        MeshRenderer.Mesh = Mesh;
    }

    /// <summary>Rebuilds if anything changed.</summary>
    public void Refresh()
    {
        if (WantRebuild || IsOutdated)
        {
            Rebuild();
        }
    }

    protected static void AddVertex(Vector2 position, Vector2 uv, Color color) => Vertices.Add(new Vertex(position.WithZ(0), uv, color));

    protected static void AddIndices(params ReadOnlySpan<int> indices) => Indices.AddRange(indices);

    protected abstract void Build();

    protected override void OnAuthored() => SceneObject.GetOrAddComponent<MeshRenderer>();

    protected override void OnCreate()
    {
        MeshRenderer.WillRender += RefreshForCamera;
        Rebuild();
    }

    protected override void OnDestroy()
    {
        MeshRenderer.WillRender -= RefreshForCamera;
        Mesh.Destroy();
    }

    private void RefreshForCamera(Camera camera)
    {
        if (IsActiveAndEnabled)
        {
            Refresh();
        }
    }
}
