using System.Buffers;
using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>
/// Vertices of any layout and one list of triangles for each submesh; faces are clockwise seen from outside.
/// Filling it again allocates nothing once it has been as large.
/// </summary>
public sealed class Mesh : Asset
{
    // Ranges of the indices.
    private readonly List<(int First, int Count)> _submeshes = [default];
    private readonly GrowingArray<int> _indices = new();
    private readonly GrowingArray<byte> _vertices = new();
    private readonly (PackedBlock Vertices, PackedBlock[] Indices)? _packed;
    private GeometryBuffer? _buffer;
    private bool _changed;
    private bool _isDrawable;

    public Mesh()
    {
    }

    /// <summary>
    /// A mesh that never changes. It stays packed, with a list of indices for each submesh, and is unpacked only for the device.
    /// </summary>
    internal Mesh(VertexLayout layout, PackedBlock vertices, PackedBlock[] indices)
    {
        Layout = layout;
        _packed = (vertices, indices);
        _submeshes.Clear();
        int first = 0;
        foreach (PackedBlock list in indices)
        {
            _submeshes.Add((first, list.Count));
            first += list.Count;
        }
    }

    public VertexLayout Layout { get; private set; } = Vertex.Layout;

    public int VertexCount => _packed?.Vertices.Count ?? _vertices.Count / Layout.Stride;

    public int SubmeshCount => _submeshes.Count;

    /// <summary>
    /// Worked out by setting vertices that begin with three floats; set it afterwards for other layouts or for moving parts.
    /// </summary>
    public Bounds Bounds { get; set; }

    public ReadOnlySpan<T> GetVertices<T>()
        where T : unmanaged, IVertex
    {
        return T.Layout == Layout
            ? MemoryMarshal.Cast<byte, T>(_vertices.Span)
            : throw new InvalidOperationException($"The vertices of the mesh '{Name}' are not of the kind {typeof(T).Name}.");
    }

    /// <summary>A copy of the three floats with which each vertex begins.</summary>
    public Vector3[] GetPositions() => [.. Enumerable.Range(0, VertexCount).Select(PositionOf)];

    public void SetVertices<T>(ReadOnlySpan<T> vertices)
        where T : unmanaged, IVertex
    {
        SetVertices(T.Layout, MemoryMarshal.AsBytes(vertices));
    }

    public void SetVertices(VertexLayout layout, ReadOnlySpan<byte> vertices)
    {
        if (vertices.Length % layout.Stride != 0)
        {
            throw new ArgumentException($"{vertices.Length} bytes are no whole number of vertices of {layout.Stride} bytes.");
        }

        if (layout != Layout)
        {
            ReleaseDevice();
        }

        (Layout, _changed) = (layout, true);
        _vertices.Clear();
        vertices.CopyTo(_vertices.Append(vertices.Length));
        if (layout.Fields[0] is { Type: VertexType.Float, Count: >= 3 })
        {
            Bounds = MeasureBounds();
        }
    }

    public ReadOnlySpan<int> GetIndices(int submesh = 0) => _indices.Span.Slice(_submeshes[submesh].First, _submeshes[submesh].Count);

    public int CountIndices(int submesh) => _submeshes[submesh].Count;

    public void SetIndices(ReadOnlySpan<int> indices, int submesh = 0)
    {
        while (_submeshes.Count <= submesh)
        {
            _submeshes.Add((_indices.Count, 0));
        }

        (int first, int count) = _submeshes[submesh];
        _indices.Replace(first, count, indices);
        for (int i = 0; i < _submeshes.Count; i++)
        {
            if (_submeshes[i].First >= first + count)
            {
                _submeshes[i] = (_submeshes[i].First + indices.Length - count, _submeshes[i].Count);
            }
        }

        _submeshes[submesh] = (first, indices.Length);
        _changed = true;
    }

    /// <summary>
    /// Adds a submesh of triangles that the others have already: a range of all their indices. Only for a mesh that never changes, as
    /// <see cref="SetIndices"/> takes every range for a submesh's own.
    /// </summary>
    internal void AddSubmesh(int first, int count) => _submeshes.Add((first, count));

    /// <summary>Empties the vertices and every submesh.</summary>
    public void Clear()
    {
        _vertices.Clear();
        _indices.Clear();
        CollectionsMarshal.AsSpan(_submeshes).Clear();
        (Bounds, _changed) = (default, true);
    }

    /// <summary>Sends it to the device ahead of its first draw.</summary>
    public void Prepare()
    {
        if (Graphics.IsAvailable)
        {
            Bind(0);
        }
    }

    /// <summary>Binds the mesh and answers where a submesh starts among its indices; -1 when it cannot be drawn.</summary>
    internal int Bind(int submesh)
    {
        _buffer ??= new GeometryBuffer(Layout);
        if (_changed || !_buffer.IsOnDevice)
        {
            Upload(_buffer);
        }

        _buffer.Bind();
        return _isDrawable ? _submeshes[submesh].First : -1;
    }

    internal override void ReleaseDevice()
    {
        _buffer?.Release();
        _buffer = null;
    }

    protected override void Release() => ReleaseDevice();

    private void Upload(GeometryBuffer buffer)
    {
        _changed = false;
        if (_packed is not { } packed)
        {
            Upload(buffer, _vertices.Span, _indices.Span);
            return;
        }

        byte[] vertices = ArrayPool<byte>.Shared.Rent(VertexCount * Layout.Stride);
        int[] indices = ArrayPool<int>.Shared.Rent(packed.Indices.Sum(static list => list.Count));
        try
        {
            packed.Vertices.Unpack(vertices.AsSpan(..(VertexCount * Layout.Stride)));
            int count = 0;
            foreach (PackedBlock list in packed.Indices)
            {
                list.Unpack(indices.AsSpan(count, list.Count));
                count += list.Count;
            }

            Upload(buffer, vertices.AsSpan(..(VertexCount * Layout.Stride)), indices.AsSpan(..count));
        }
        catch (InvalidDataException damage)
        {
            Log.Error($"The mesh '{Name}' is not drawn. {damage.Message}");
            Upload(buffer, [], []);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(vertices);
            ArrayPool<int>.Shared.Return(indices);
        }
    }

    private void Upload(GeometryBuffer buffer, ReadOnlySpan<byte> vertices, ReadOnlySpan<int> indices)
    {
        // A driver may read wild memory for an index without a vertex.
        int count = vertices.Length / Layout.Stride;
        _isDrawable = count > 0 && !indices.ContainsAnyExceptInRange(0, count - 1);
        if (!_isDrawable && !indices.IsEmpty)
        {
            Log.Error($"The mesh '{Name}' is not drawn: its triangles name more than its {count} vertices.");
        }

        buffer.Upload(vertices, indices);
    }

    private Vector3 PositionOf(int vertex) => MemoryMarshal.Read<Vector3>(_vertices.Span[(vertex * Layout.Stride)..]);

    private Bounds MeasureBounds()
    {
        (Vector3 min, Vector3 max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int vertex = VertexCount - 1; vertex >= 0; vertex--)
        {
            Vector3 position = PositionOf(vertex);
            (min, max) = (Vector3.Min(min, position), Vector3.Max(max, position));
        }

        return _vertices.Count == 0 ? default : Bounds.FromCorners(min, max);
    }
}
