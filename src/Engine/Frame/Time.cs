using System.Diagnostics;

namespace Vexmoor.Engine;

/// <summary>The clocks, in seconds. Absolute times are doubles: subtract before narrowing.</summary>
public static class Time
{
    /// <summary>Tolerance for rounding, so that a wait of a whole number of frames does not last one frame longer.</summary>
    internal const double Slack = 1e-6;

    // The longest step of game time, so that a stall does not make the game jump ahead.
    private const double LongestStep = 1.0 / 3.0;

    private static long? _frameStamp = Stopwatch.GetTimestamp();

    public static int FrameCount { get; private set; }

    /// <summary>Game time: follows <see cref="Scale"/> and stands still within a frame.</summary>
    public static double Now { get; private set; }

    public static float Delta { get; private set; }

    /// <summary>Real time at the start of the frame.</summary>
    public static double Unscaled { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>Time since the start, running on within a frame, unless frames are stepped by a given length.</summary>
    public static double Real => Unscaled + (_frameStamp is { } stamp ? Stopwatch.GetElapsedTime(stamp).TotalSeconds : 0.0);

    public static float Scale { get; set; } = 1f;

    internal static void BeginFrame(double? givenStep)
    {
        double step = givenStep ?? Real - Unscaled;
        _frameStamp = givenStep == null ? Stopwatch.GetTimestamp() : null;
        double gameStep = (givenStep ?? Math.Min(step, LongestStep)) * Scale;

        FrameCount++;
        Unscaled += step;
        UnscaledDelta = (float)step;
        Now += gameStep;
        Delta = (float)gameStep;
    }
}
