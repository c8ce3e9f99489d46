using System.Diagnostics;

namespace Vexmoor.Engine;

/// <summary>What one frame's drawing has cost.</summary>
public sealed class RenderStatistics
{
    private long _driverTicks;
    private int _openScopes;

    public int DrawCalls { get; private set; }

    public int Triangles { get; private set; }

    /// <summary>Time spent inside the driver's drawing, clearing, copying and waiting calls, and in making targets.</summary>
    public double DriverMilliseconds => _driverTicks * 1000.0 / Stopwatch.Frequency;

    internal void Reset()
    {
        DrawCalls = 0;
        Triangles = 0;
        _driverTicks = 0;
    }

    internal void Count(int triangles)
    {
        DrawCalls++;
        Triangles += triangles;
    }

    internal DriverScope InDriver()
    {
        _openScopes++;
        return new DriverScope(this, Stopwatch.GetTimestamp());
    }

    internal readonly ref struct DriverScope(RenderStatistics owner, long start)
    {
        public void Dispose() => owner._driverTicks += --owner._openScopes == 0 ? Stopwatch.GetTimestamp() - start : 0;
    }
}
