using System.Runtime.InteropServices;

namespace Vexmoor.Engine;

/// <summary>Where something has been, as places at rising times with straight lines between.</summary>
internal sealed class PathHistory
{
    private const float SmallestGap = 1 / 120f;
    private const int MostPoints = 1024;

    private readonly List<(float Time, Vector3 Place)> _points = [];

    public Vector3 Latest => _points.Count > 0 ? _points[^1].Place : default;

    public void Clear() => _points.Clear();

    /// <summary>Reserves capacity for that many seconds at once, so that it does not grow over many frames.</summary>
    public void Reserve(float memory) => _points.EnsureCapacity(8 + (int)(Math.Min(memory, 2) * 60));

    /// <summary>Adds a place, and forgets what lies more than that many seconds before it.</summary>
    public void Add(float time, Vector3 place, float memory)
    {
        while (_points.Count > 0 && _points[^1].Time >= time)
        {
            _points.RemoveAt(_points.Count - 1);
        }

        // Standing still needs two points however long it lasts, and a high frame rate adds nothing that could be seen.
        if (_points is [.., var before, var last] && ((before.Place == place && last.Place == place) || time - before.Time < SmallestGap))
        {
            _points.RemoveAt(_points.Count - 1);
        }

        _points.Add((time, place));
        int old = 0;
        while (old + 1 < _points.Count && _points[old + 1].Time < time - memory)
        {
            old++;
        }

        _points.RemoveRange(0, old);
        if (_points.Count > MostPoints)
        {
            // The first point is where lasting particles were born.
            _points.RemoveAt(1);
        }
    }

    /// <summary>Before the first and after the last point it stands still.</summary>
    public Vector3 At(float time)
    {
        Span<(float Time, Vector3 Place)> points = CollectionsMarshal.AsSpan(_points);
        if (points.IsEmpty || time >= points[^1].Time)
        {
            return Latest;
        }

        if (time <= points[0].Time)
        {
            return points[0].Place;
        }

        (int low, int high) = (0, points.Length - 1);
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            (low, high) = points[middle].Time <= time ? (middle, high) : (low, middle);
        }

        return Vector3.Lerp(points[low].Place, points[high].Place, (time - points[low].Time) / (points[high].Time - points[low].Time));
    }
}
