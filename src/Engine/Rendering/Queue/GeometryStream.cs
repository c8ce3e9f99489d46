/*
 * Collects vertices and triangle indices as they are submitted, then copies index ranges into a
 * second list in the order they will be drawn. A caller notes PendingIndexCount before it adds
 * geometry and later passes that range to Order; Upload sends the vertices with the ordered
 * indices, and Bind comes before the draw. Several rounds of Order and Upload can follow one
 * filling, since only Clear empties the vertices and pending indices.
 */
namespace Vexmoor.Engine;

/// <summary>
/// A frame's loose geometry of one vertex layout. Vertices stay as they came; only the indices are put into drawing order.
/// </summary>
internal sealed class GeometryStream(VertexLayout layout)
{
    private const int UsualQuads = 2048;

    private readonly GrowingArray<byte> _vertices = new(UsualQuads * 4 * layout.Stride);
    private readonly GrowingArray<int> _pending = new(UsualQuads * 6);
    private readonly GrowingArray<int> _ordered = new(UsualQuads * 6);
    private readonly GeometryBuffer _buffer = new(layout);

    public VertexLayout Layout => layout;

    public int PendingIndexCount => _pending.Count;

    public void Clear()
    {
        _vertices.Clear();
        _pending.Clear();
    }

    public Span<byte> AddQuads(int count)
    {
        // Read before the vertices are appended: with 8 vertices present, the first quad gets 8,
        // 9, 10 and 8, 10, 11.
        int corner = _vertices.Count / layout.Stride;
        Span<int> indices = _pending.Append(count * 6);
        for (int i = 0; i < indices.Length; i += 6, corner += 4)
        {
            Span<int> quad = indices.Slice(i, 6);
            quad[0] = corner;
            quad[1] = corner + 1;
            quad[2] = corner + 2;
            quad[3] = corner;
            quad[4] = corner + 2;
            quad[5] = corner + 3;
        }

        return _vertices.Append(count * 4 * layout.Stride);
    }

    public Span<byte> AddTriangles(int vertexCount, ReadOnlySpan<int> indices)
    {
        // Checked before anything is appended, so a throw leaves the stream as it was.
        if (!indices.IsEmpty && (vertexCount == 0 || indices.ContainsAnyExceptInRange(0, vertexCount - 1)))
        {
            throw new ArgumentException($"The triangles name more than their {vertexCount} vertices.");
        }

        int first = _vertices.Count / layout.Stride;
        Span<int> moved = _pending.Append(indices.Length);
        for (int i = 0; i < indices.Length; i++)
        {
            moved[i] = indices[i] + first;
        }

        return _vertices.Append(vertexCount * layout.Stride);
    }

    /// <summary>Appends submitted indices to those that will be drawn, and answers their new place.</summary>
    public int Order(int first, int count)
    {
        _pending.Span.Slice(first, count).CopyTo(_ordered.Append(count));
        return _ordered.Count - count;
    }

    public void Upload()
    {
        if (_ordered.Count > 0)
        {
            _buffer.Upload(_vertices.Span, _ordered.Span);
            // Places that Order answers start at 0 again in the next round.
            _ordered.Clear();
        }
    }

    public void Bind() => _buffer.Bind();
}
