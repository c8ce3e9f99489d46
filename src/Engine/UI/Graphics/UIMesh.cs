using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>The mesh of one graphic in its own units, while it is built and while effects change it.</summary>
public sealed class UIMesh
{
    // Most graphics are one quad. With room for it from the start, showing a hidden icon for the first time allocates nothing.
    private readonly List<UIVertex> _vertices = new(4);
    private readonly List<int> _indices = new(6);

    private static int _lastStamp;

    /// <summary>Differs for every mesh and every time that it is built.</summary>
    internal int Stamp { get; private set; }

    /// <summary>May be changed in place. The quads of the toolkit run top left, top right, bottom right, bottom left.</summary>
    public Span<UIVertex> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(_indices);

    public Rect Bounds
    {
        get
        {
            Vector3 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (ref readonly UIVertex vertex in Vertices)
            {
                min = Vector3.MinNative(min, vertex.Position);
                max = Vector3.MaxNative(max, vertex.Position);
            }

            return _vertices.Count == 0 ? default : Rect.FromMinMax(min.XY, max.XY);
        }
    }

    public void Clear()
    {
        Stamp = ++_lastStamp;
        _vertices.Clear();
        _indices.Clear();
    }

    public void Reserve(int quads)
    {
        _vertices.EnsureCapacity(4 * quads);
        _indices.EnsureCapacity(6 * quads);
    }

    public void AddVertex(in UIVertex vertex) => _vertices.Add(vertex);

    public void AddTriangle(int a, int b, int c) => _indices.AddRange(a, b, c);

    public void AddQuad(ReadOnlySpan<UIVertex> corners)
    {
        int first = _vertices.Count;
        _vertices.AddRange(corners);
        _indices.AddRange(first, first + 1, first + 2, first + 2, first + 3, first);
    }

    public void AddQuad(Rect area, Color32 color, Rect uv, byte paint = UIVertex.Picture) =>
        AddQuad([
            new UIVertex(new Vector3(area.X, area.YMax, 0), color, new Vector2(uv.X, uv.YMax), paint),
            new UIVertex(new Vector3(area.Max, 0), color, uv.Max, paint),
            new UIVertex(new Vector3(area.XMax, area.Y, 0), color, new Vector2(uv.XMax, uv.Y), paint),
            new UIVertex(new Vector3(area.Min, 0), color, uv.Min, paint),
        ]);

    public void AddSolid(Rect area, Color32 color) => AddQuad(area, color, default, UIVertex.Solid);

    /// <summary>Appends a mesh, which may be this one, and gives the new vertices.</summary>
    public Span<UIVertex> Add(UIMesh other)
    {
        int first = _vertices.Count;
        _vertices.AddRange(other._vertices);
        for (int i = 0, count = other._indices.Count; i < count; i++)
        {
            _indices.Add(first + other._indices[i]);
        }

        return Vertices[first..];
    }
}
