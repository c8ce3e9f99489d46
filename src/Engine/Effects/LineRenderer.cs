using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>A band through given points.</summary>
public sealed class LineRenderer : StripRenderer
{
    public List<Vector3> Positions = [];

    /// <summary>Otherwise the points are in the space of its transform.</summary>
    public bool UseWorldSpace = true;

    /// <summary>New points lie at the origin.</summary>
    [Runtime]
    public int PositionCount
    {
        get => Positions.Count;
        set
        {
            int kept = Math.Min(Positions.Count, value);
            CollectionsMarshal.SetCount(Positions, value);
            CollectionsMarshal.AsSpan(Positions)[kept..].Clear();
        }
    }

    /// <summary>Replaces all points.</summary>
    public void SetPositions(params ReadOnlySpan<Vector3> positions)
    {
        Positions.Clear();
        Positions.AddRange(positions);
    }

    private protected override void Trace(GrowingArray<Vector3> line)
    {
        Span<Vector3> points = line.Append(Positions.Count);
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = UseWorldSpace ? Positions[i] : Transform.TransformPoint(Positions[i]);
        }
    }
}
