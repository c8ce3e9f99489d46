namespace Vexmoor.Client;

/// <summary>How much real time work that can wait may take in one frame.</summary>
internal static class FrameBudget
{
    /// <summary>That many frame times, or a second when no frame rate is set.</summary>
    public static double Seconds(int frames) =>
        Application.TargetFrameRate < 1 ? 1.0 : frames * Math.Max(Time.Delta, 1.0 / Application.TargetFrameRate);
}
