/*
 * Turns a posed skeleton into the mesh that SkeletonRenderer shows. Build swaps the two targets,
 * reads the layout, rewrites the triangles only if they no longer fit, and fills in the vertices
 * every time. The vertex lists are static and shared by all instances, so builds must run one
 * after another, and what a list holds lasts only until the next build.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>
/// The two meshes of a skeleton. They take turns, so that the one the device may still be reading is left alone,
/// and each keeps its triangles while the layout that it was made from holds.
/// </summary>
internal sealed class SkeletonMeshes
{
    private static readonly List<Vertex> Vertices = [];
    private static readonly List<SurfaceVertex> Surface = [];

    /// <summary>
    /// Index lists by submesh, shared by both targets. With immutable triangles a list that exists
    /// is handed out again unchanged.
    /// </summary>
    private readonly List<List<int>> _triangles = [];
    private Target _next = new();
    private Target _last = new();
    private int _mostVertices;

    public SkeletonLayout Layout { get; } = new();

    public Mesh Build(SkeletonRenderer source, Skeleton skeleton)
    {
        (_next, _last) = (_last, _next);
        Layout.Read(source, skeleton);
        // Each target is checked against its own record, so after a change of layout both are
        // rewritten, each on its turn. WriteTriangles clears the mesh, so it must run before the
        // vertices are set.
        if (source.MeshDirty || _last.IsImmutable != source.immutableTriangles
            || !Layout.Parts.SequenceEqual(CollectionsMarshal.AsSpan(_last.Parts)))
        {
            WriteTriangles(_last, source.immutableTriangles);
        }

        WriteVertices(source, skeleton);
        if (source.calculateNormals)
        {
            _last.Mesh.SetVertices(WithSurface(source.calculateTangents));
        }
        else
        {
            _last.Mesh.SetVertices<Vertex>(CollectionsMarshal.AsSpan(Vertices));
        }

        return _last.Mesh;
    }

    public void Destroy()
    {
        _next.Mesh.Destroy();
        _last.Mesh.Destroy();
    }

    /// <summary>Multiplied by alpha; an additive slot then loses its alpha, so that it only adds light.</summary>
    private static Color32 ColorOf(SkeletonSlot slot, SlotAttachment attachment)
    {
        // The clamp keeps the casts to byte in range. White at alpha 0.5 gives an alpha of 127, as
        // 127.5 is cut off, and 127 for each colour.
        var color = Vector4.Clamp((slot.Skeleton.Color * slot.Color * attachment.Color).ToVector(), Vector4.Zero, Vector4.One);
        byte alpha = (byte)(color.W * 255);
        color *= alpha;
        return new Color32((byte)color.X, (byte)color.Y, (byte)color.Z, slot.Data.Blend == SlotBlend.Additive ? default : alpha);
    }

    private static ReadOnlySpan<SurfaceVertex> WithSurface(bool hasTangents)
    {
        Surface.Clear();
        foreach (Vertex vertex in Vertices)
        {
            Surface.Add(new SurfaceVertex(vertex, -Vector3.UnitZ, hasTangents ? Vector4.UnitZ : default));
        }

        return CollectionsMarshal.AsSpan(Surface);
    }

    private void WriteTriangles(Target target, bool isImmutable)
    {
        target.Mesh.Clear();
        for (int submesh = 0; submesh < Layout.Materials.Count; submesh++)
        {
            bool isNew = submesh == _triangles.Count;
            if (isNew)
            {
                _triangles.Add([]);
            }

            if (isNew || !isImmutable)
            {
                Layout.WriteTriangles(submesh, _triangles[submesh]);
            }

            target.Mesh.SetIndices(CollectionsMarshal.AsSpan(_triangles[submesh]), submesh);
        }

        target.IsImmutable = isImmutable;
        target.Parts.Clear();
        // Copied, because the next Read empties the layout's own list.
        target.Parts.AddRange(Layout.Parts);
    }

    private void WriteVertices(SkeletonRenderer source, Skeleton skeleton)
    {
        Vertices.Clear();
        foreach ((int order, SlotAttachment attachment, _, _, _) in Layout.Parts)
        {
            SkeletonSlot slot = skeleton.DrawOrder[order];
            Color32 color = ColorOf(slot, attachment);
            for (int i = 0; i < attachment.Uvs.Length; i++)
            {
                // Depth follows the place in the draw order, skipped slots included, so a part
                // keeps its depth when one before it vanishes.
                Vertices.Add(new Vertex(attachment.WorldVertex(slot, i).WithZ(source.zSpacing * order), attachment.Uvs[i], color));
            }
        }

        // Triangles that never change may name vertices that are gone by now.
        _mostVertices = Math.Max(_mostVertices, Vertices.Count);
        // If 12 vertices were the most and 8 are left, four blank ones follow, so that index 11
        // stays in range.
        while (source.immutableTriangles && Vertices.Count < _mostVertices)
        {
            Vertices.Add(default);
        }
    }

    private readonly record struct SurfaceVertex(Vertex Plain, Vector3 Normal, Vector4 Tangent) : IVertex
    {
        /// <summary>
        /// The fields must follow the order of the struct, with the four floats of the tangent
        /// last.
        /// </summary>
        public static VertexLayout Layout { get; } = new([.. LitVertex.Layout.Fields, new(VertexType.Float, 4)]);
    }

    private sealed class Target
    {
        public Mesh Mesh { get; } = new() { Name = "Skeleton Mesh" };

        public List<SkeletonLayout.Part> Parts { get; } = [];

        public bool IsImmutable { get; set; }
    }
}
