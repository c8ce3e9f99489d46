using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>
/// Gathers everything that one view shows, and draws it in one order: sorting layer, order in the layer, the material's render queue,
/// distance, submission. Neighbours in that order that differ only in their geometry or instance data become one draw call.
/// Materials, blocks and meshes are read when the queue is drawn; vertices and instance data are copied at once.
/// </summary>
public sealed class RenderQueue
{
    private const int UsualItems = 1024;

    private static readonly int ViewId = ShaderIds.Of("_View");
    private static readonly int ProjectionId = ShaderIds.Of("_Projection");
    private static readonly int ViewProjectionId = ShaderIds.Of("_ViewProjection");
    private static readonly int EyeId = ShaderIds.Of("_Eye");
    private static readonly int TargetSizeId = ShaderIds.Of("_TargetSize");

    private readonly List<DrawItem> _items = new(UsualItems);
    private readonly List<DrawOrder> _order = new(UsualItems);
    private readonly List<GeometryStream> _streams = [];
    private readonly GrowingArray<Vector4> _instances = new(InstanceData.UsualLength);
    private readonly QueuePainter _painter = new();
    private (int Layer, int Order, float Distance) _place;
    private RenderView _view;
    private (int Item, Rect Area) _largestOpaque;
    private int _glyphs;

    public ref readonly RenderView View => ref _view;

    /// <summary>The camera that is being drawn; none for a queue that no camera owns.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>Values for all draws of this queue, behind those of their materials. <see cref="Begin"/> empties them.</summary>
    public PropertyBlock Values { get; } = new();

    /// <summary>The lights of this view. What shines adds itself while it is submitted.</summary>
    public ViewLights Lights { get; } = new();

    /// <summary>The effects of this view. They add themselves while they are submitted.</summary>
    internal ViewEffects Effects { get; } = new();

    /// <summary>Models hide each other by depth only until something without a depth test is drawn: what a UI camera needs.</summary>
    public bool FlatDrawsResetDepth { get; set; }

    /// <summary>What a later camera will draw over this queue's picture. <see cref="Begin"/> forgets it.</summary>
    internal Cover? CoveredBy { get; set; }

    /// <summary>What this queue's largest opaque area hides of all that is drawn before it.</summary>
    internal Cover? OwnCover =>
        View.IsOrthographic && View.Right == Vector3.UnitX && View.Up == Vector3.UnitY
            ? Cover.Of(View.WorldToViewport(_largestOpaque.Area))
            : null;

    /// <summary>The glyph atlas was full and began anew since <see cref="Begin"/>, so that earlier texts would show other letters.</summary>
    internal bool HasOldGlyphs => _glyphs != GlyphAtlas.Generation;

    /// <summary>The area of the UI's plane that holds the next submissions, if it is known. <see cref="Place"/> forgets it.</summary>
    internal Rect? NextArea { get; set; }

    /// <summary>See <see cref="DrawItem.Digest"/>. <see cref="Place"/> forgets it.</summary>
    internal long NextDigest { get; set; }

    /// <summary>Whether graphics should come with a digest, because their picture is kept.</summary>
    internal bool KeepsPicture => Kept is not null && Graphics.IsSoftware && Quality.Samples == 1;

    /// <summary>For the queue of the UI.</summary>
    internal KeptPicture? Kept { get; init; }

    /// <summary>Empties the queue.</summary>
    public void Begin(in RenderView view)
    {
        _view = view;
        _largestOpaque = default;
        _glyphs = GlyphAtlas.Generation;
        CoveredBy = null;
        _items.Clear();
        _order.Clear();
        _instances.Clear();
        _streams.ForEach(static stream => stream.Clear());
        Values.Clear();
        Lights.Clear();
        Effects.Clear();
        Place(SortingLayers.Default, 0, view.Eye);
    }

    /// <summary>Says where in the order the next draws stand. It is done for each drawable before it submits.</summary>
    public void Place(int sortingLayer, int sortingOrder, Vector3 position)
    {
        _place = (sortingLayer, sortingOrder, View.DepthOf(position));
        NextArea = null;
        NextDigest = 0;
    }

    /// <summary>Quads in world space, four corners each, going round. The caller fills them in before it submits anything else.</summary>
    public Span<T> AddQuads<T>(int count, Material material, Texture? texture = null, PropertyBlock? values = null)
        where T : unmanaged, IVertex
    {
        GeometryStream stream = StreamOf(T.Layout);
        int first = stream.PendingIndexCount;
        Span<byte> corners = stream.AddQuads(count);
        Add(new DrawItem(Settings(material, texture, values), stream, first, count * 6));
        return MemoryMarshal.Cast<byte, T>(corners);
    }

    /// <summary>Triangles in world space. The caller fills in the vertices, before it submits anything else.</summary>
    public Span<T> AddTriangles<T>(
        int vertexCount, ReadOnlySpan<int> indices, Material material, Texture? texture = null, PropertyBlock? values = null)
        where T : unmanaged, IVertex
    {
        GeometryStream stream = StreamOf(T.Layout);
        int first = stream.PendingIndexCount;
        Span<byte> vertices = stream.AddTriangles(vertexCount, indices);
        Add(new DrawItem(Settings(material, texture, values), stream, first, indices.Length));
        return MemoryMarshal.Cast<byte, T>(vertices);
    }

    /// <summary>
    /// A small mesh of plain vertices, moved into the world and tinted here, so that different meshes can share a draw call.
    /// </summary>
    public void DrawJoined(Mesh mesh, Material material, in Matrix4x4 world, Color tint, PropertyBlock? values = null, int submesh = 0)
    {
        ReadOnlySpan<Vertex> local = mesh.GetVertices<Vertex>();
        Span<Vertex> moved = AddTriangles<Vertex>(local.Length, mesh.GetIndices(submesh), material, null, values);
        bool isTinted = tint != Color.White;
        for (int i = 0; i < local.Length; i++)
        {
            moved[i] = new Vertex(Vector3.Transform(local[i].Position, world), local[i].Uv,
                isTinted ? local[i].Color * tint : local[i].Color);
        }
    }

    /// <summary>A mesh whose instance data is its world matrix, as toWorld of "Instance.glsl" reads it.</summary>
    public void DrawMesh(Mesh mesh, Material material, in Matrix4x4 world, PropertyBlock? values = null, int submesh = 0)
    {
        Span<Vector4> data = stackalloc Vector4[InstanceData.MatrixLength];
        InstanceData.WriteMatrix(world, data);
        DrawMesh(mesh, material, data, 1, values, submesh);
    }

    /// <summary>
    /// Copies of a mesh, each with an equal share of the data, which the shader reads by instanceData(i) of "Instance.glsl".
    /// </summary>
    public void DrawMesh(Mesh mesh, Material material, ReadOnlySpan<Vector4> data, int copies = 1,
        PropertyBlock? values = null, int submesh = 0)
    {
        if (copies <= 0 || !mesh.IsAlive || submesh >= mesh.SubmeshCount || mesh.CountIndices(submesh) == 0)
        {
            return;
        }

        int first = _instances.Count;
        data.CopyTo(_instances.Append(data.Length));
        Add(new DrawItem(Settings(material, null, values), mesh, first, copies, submesh, data.Length / copies));
    }

    /// <summary>Says that the last submission is opaque in this area of the UI's plane.</summary>
    internal void MarkOpaque(Rect area)
    {
        if (area.Width * area.Height > _largestOpaque.Area.Width * _largestOpaque.Area.Height)
        {
            _largestOpaque = (_items.Count - 1, area);
        }
    }

    /// <summary>Draws what was submitted over what the target holds.</summary>
    public void Draw(RenderTexture target)
    {
        if (!Graphics.IsAvailable || _items.Count == 0)
        {
            return;
        }

        Values.SetMatrix(ViewId, View.View);
        Values.SetMatrix(ProjectionId, View.Projection);
        Values.SetMatrix(ViewProjectionId, View.ViewProjection);
        Values.SetVector(EyeId, View.Eye);
        Values.SetVector(TargetSizeId, new Vector4(target.Width, target.Height, 1f / target.Width, 1f / target.Height));
        Lights.Write(Values);
        _order.Sort();
        Span<DrawOrder> order = CollectionsMarshal.AsSpan(_order);
        if (KeepsPicture)
        {
            order = order[Kept!.Draw(this, order, CollectionsMarshal.AsSpan(_items), target)..];
        }

        Paint(order, target);
    }

    /// <summary>Draws some of what was submitted, into all of the target or only into these pixels.</summary>
    internal void Paint(ReadOnlySpan<DrawOrder> order, RenderTexture target, ReadOnlySpan<Rect> parts = default)
    {
        if (order.IsEmpty)
        {
            return;
        }

        _painter.Batch(order, CollectionsMarshal.AsSpan(_items), _instances.Span, _largestOpaque.Item);
        _streams.ForEach(static stream => stream.Upload());
        _painter.Paint(this, target, parts);
    }

    private DrawSettings Settings(Material material, Texture? texture, PropertyBlock? values) =>
        new(material, texture, values is { IsEmpty: false } ? values : null);

    private void Add(DrawItem item)
    {
        (item.Area, item.Digest) = (NextArea, NextDigest);
        Material material = item.Settings.Material;
        if (item.Count == 0 || !material.IsAlive)
        {
            return;
        }

        int queue = material.RenderQueue;
        long group = queue <= RenderQueues.LastSolid
            ? DrawOrder.ByKind(material, item.Geometry as Mesh)
            : DrawOrder.FarToNear(_place.Distance);
        var order = new DrawOrder(_place.Layer, _place.Order, queue, group, _items.Count);

        // Runs of small pieces, such as the elements of a canvas, are sorted as one, unless each is looked at by itself.
        if (item.Digest == 0 && _items.Count > 0 && _items[^1].Digest == 0 && _order[^1] with { Index = _items.Count } == order
            && CollectionsMarshal.AsSpan(_items)[^1].TryExtend(item))
        {
            return;
        }

        _order.Add(order);
        _items.Add(item);
    }

    private GeometryStream StreamOf(VertexLayout layout)
    {
        foreach (GeometryStream stream in _streams)
        {
            if (stream.Layout == layout)
            {
                return stream;
            }
        }

        _streams.Add(new GeometryStream(layout));
        return _streams[^1];
    }
}
