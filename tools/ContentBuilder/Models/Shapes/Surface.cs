namespace Vexmoor.ContentBuilder;

/// <summary>The points and triangles of one shape around its own origin. Equal points are one, numbered as they first came.</summary>
public sealed class Surface
{
    private readonly Dictionary<(int, int, int), int> _pointOfCell = [];
    private readonly List<int> _welded = [];

    public List<Vector3> Points { get; } = [];

    /// <summary>For each point, how much of the shape's second colour it takes; null where that follows the height.</summary>
    public List<float?> Blends { get; } = [];

    public List<Face> Faces { get; } = [];

    /// <summary>The number that the next added point will have.</summary>
    public int Next => _welded.Count;

    public Vector3 this[int point] => Points[_welded[point]];

    public int Add(Vector3 point, float? blend = null)
    {
        (int, int, int) cell = Geometry.Cell(point, 1e4f);
        if (_pointOfCell.TryAdd(cell, Points.Count))
        {
            Points.Add(point);
            Blends.Add(blend);
        }

        _welded.Add(_pointOfCell[cell]);
        return _welded.Count - 1;
    }

    /// <summary>Adds a triangle, clockwise from outside. One that has collapsed, at a pole or a tip, is dropped.</summary>
    public void Triangle(int a, int b, int c, string? color = null)
    {
        a = _welded[a];
        b = _welded[b];
        c = _welded[c];
        if (a != b && b != c && a != c)
        {
            Faces.Add(new Face(a, b, c, color));
        }
    }

    public void Quad(int a, int b, int c, int d, string? color = null)
    {
        Triangle(a, b, c, color);
        Triangle(a, c, d, color);
    }
}

/// <summary>A triangle of a surface; without a colour it has the shape's own.</summary>
public readonly record struct Face(int A, int B, int C, string? Color)
{
    public int this[int corner] => corner == 0 ? A : corner == 1 ? B : C;
}
