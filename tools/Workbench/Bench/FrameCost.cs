using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>
/// What the median frame costs, drawn to its end, and the mean of the bytes. Its own time is what is spent outside the driver.
/// </summary>
public readonly record struct FrameCost(double Milliseconds, double OwnMilliseconds, long Bytes, int DrawCalls)
{
    private const int WarmFrames = 8, FewestFrames = 15, MostFrames = 120;
    private const double MostMilliseconds = 1500;

    /// <summary>Measures frames of the scene, or any other drawing.</summary>
    public static FrameCost Measure(Action? frame = null)
    {
        var frames = new List<FrameCost>();
        for (double spent = 0; frames.Count < WarmFrames + FewestFrames || (spent < MostMilliseconds && frames.Count < MostFrames);)
        {
            frames.Add(OfOne(frame));
            spent += frames.Count > WarmFrames ? frames[^1].Milliseconds : 0;
        }

        T Median<T>(Func<FrameCost, T> value) => frames.Skip(WarmFrames).Select(value).Order().ElementAt((frames.Count - WarmFrames) / 2);

        // The median would hide what is allocated in fewer than half of the frames.
        long bytesOfAFrame = (long)Math.Ceiling(frames.Skip(WarmFrames).Average(cost => cost.Bytes));
        return new FrameCost(
            Median(cost => cost.Milliseconds), Median(cost => cost.OwnMilliseconds), bytesOfAFrame, Median(cost => cost.DrawCalls));
    }

    /// <summary>Measures the next frame alone.</summary>
    public static FrameCost OfOne(Action? frame = null)
    {
        (long bytes, long start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        (frame ?? Step)();
        Graphics.Finish();
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return new FrameCost(milliseconds, milliseconds - Graphics.Statistics.DriverMilliseconds,
            GC.GetAllocatedBytesForCurrentThread() - bytes, Graphics.Statistics.DrawCalls);
    }

    /// <summary>Runs frames until their code is compiled at its best and all lists have their size; tiny, so that there are many.</summary>
    public static void WarmUp(TimeSpan duration)
    {
        int height = Screen.MaxHeight;
        Screen.MaxHeight = 32;
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < duration;)
        {
            Step();
            Graphics.Finish();
        }

        Screen.MaxHeight = height;
    }

    private static void Step() => FrameLoop.Step(1.0 / 60);
}
